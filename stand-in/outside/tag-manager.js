/** Shows in the console what the tag manager would hear. */
for (const entry of globalThis.dataLayer) console.info('tag manager', entry);
globalThis.dataLayer.push = (...entries) => {
  console.info('tag manager', ...entries);
  return Array.prototype.push.apply(globalThis.dataLayer, entries);
};
