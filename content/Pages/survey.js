// Whose answers these are stands in the address.
document.querySelector('[name=userID]').value = new URLSearchParams(location.search).get('userID') ?? ''
