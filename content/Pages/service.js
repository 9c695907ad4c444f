// Shows what is new each second, but never while somebody is filling in a form, or reads what he has unfolded.
const isBusy = () => document.hidden || document.activeElement?.closest('form') || document.querySelector('details[open]') ||
    [...document.querySelectorAll('input')].some(input => input.value !== input.defaultValue);

setInterval(async () => {
    if (isBusy()) return;
    const answer = await fetch(location).catch(() => null);
    document.body.classList.toggle('gone', !answer);  // the game has ended
    if (!answer?.ok || isBusy()) return;
    const fresh = new DOMParser().parseFromString(await answer.text(), 'text/html');
    document.querySelector('main').replaceWith(fresh.querySelector('main'));
}, 1000);
