/** Plays the session-replay service: it keeps what it sees on the page, but for what is masked or to be left out. */
const recorded = [];
const isLeftOut = (node) => {
  const element = node.nodeType === Node.ELEMENT_NODE ? node : node.parentElement;
  return (
    !element?.isConnected || !!element.closest('.fs-exclude') || !!element.closest('.fs-mask, .fs-unmask')?.matches('.fs-mask')
  );
};
const textOf = (node) => {
  if (node.nodeType === Node.TEXT_NODE) return isLeftOut(node) ? '' : node.nodeValue;
  return [...node.childNodes].map(textOf).join(' ');
};
const keep = (text) => text.trim() && recorded.push(text);
const look = new MutationObserver((changes) => {
  for (const { type, target, addedNodes } of changes) {
    if (type === 'characterData') keep(textOf(target));
    else addedNodes.forEach((node) => keep(textOf(node)));
  }
});
const hearInput = ({ target }) => isLeftOut(target) || keep(`typed: ${target.value}`);

globalThis.FS = Object.assign((command) => Promise.resolve(`${location.origin}/widgets/recording?${command}`), {
  recorded,
  setUserVariables: (client, variables) => console.info('replay', client, variables),
  event: (name, properties) => console.info('replay', name, properties),
  log: (level, message) => console.info('replay', level, message),
  restart() {
    keep(textOf(document.body));
    look.observe(document.body, { subtree: true, childList: true, characterData: true });
    addEventListener('input', hearInput, true);
  },
  shutdown() {
    look.disconnect();
    removeEventListener('input', hearInput, true);
  },
});
