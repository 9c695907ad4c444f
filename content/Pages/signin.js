// The game waits as long as one of these pages is open. Who loads it anew is back at once.
const back = document.getElementById('back').href;
const page = Math.random();
addEventListener('pageshow', () => navigator.sendBeacon(`${back.replace('error=access_denied&', '')}&page=${page}`));
addEventListener('pagehide', () => navigator.sendBeacon(`${back}&page=${page}`));
