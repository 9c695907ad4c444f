// Updates the page each second, except for the parts that somebody is using: a selected text, an open cell, or a field with
// something in it.
const isUsed = part => part === document.activeElement && (part.form || part.matches(':focus-visible')) || part.open ||
    part.matches('input') && part.value !== part.defaultValue || part.selectedIndex > 0;

const isInUse = part => [part, ...part.querySelectorAll('*')].some(isUsed) ||
    !getSelection().isCollapsed && getSelection().containsNode(part, true);

const renew = (old, fresh) => {
    if (old.isEqualNode(fresh)) return;
    if (!isInUse(old)) return old.replaceWith(fresh);
    const parts = [...old.children], freshParts = [...fresh.children];
    if (parts.length === freshParts.length) parts.forEach((part, i) => renew(part, freshParts[i]));
};

setInterval(async () => {
    if (document.hidden) return;
    const again = document.getElementById('again');
    const answer = await fetch(again.action, {method: 'POST', body: new URLSearchParams(new FormData(again))}).catch(() => null);
    document.body.classList.toggle('gone', !answer?.ok);  // the game has ended
    if (!answer?.ok) return;
    const fresh = new DOMParser().parseFromString(await answer.text(), 'text/html');
    renew(document.querySelector('main'), fresh.querySelector('main'));
}, 1000);
