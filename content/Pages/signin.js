// Reports when this page is opened and left, because the game waits as long as one of these pages is open. A reload does no
// harm: it reports that the page is open again.
const back = document.getElementById('back').href;
const page = Math.random();
addEventListener('pageshow', () => navigator.sendBeacon(`${back.replace('error=access_denied&', '')}&page=${page}`));
addEventListener('pagehide', () => navigator.sendBeacon(`${back}&page=${page}`));
