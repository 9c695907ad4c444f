// Whoever closes the page needn't be waited for: the game hears of it at once.
let hasAnswered = false;
document.addEventListener("submit", () => (hasAnswered = true));
const back = document.getElementById("back");
back.addEventListener("click", () => (hasAnswered = true));
addEventListener("pagehide", () => hasAnswered || navigator.sendBeacon(back.href));
