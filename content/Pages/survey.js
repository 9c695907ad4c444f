// The address says whose answers these are.
document.querySelector('[name=userID]').value = new URLSearchParams(location.search).get('userID') ?? ''
