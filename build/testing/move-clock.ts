/** Moves the clock of the page or process that this runs in. In ms. */
export function moveClock(offset: number): void {
  const now = Date.now.bind(Date);
  globalThis.Date = new Proxy(Date, {
    construct: (date, parts, target) => Reflect.construct(date, parts.length ? parts : [now() + offset], target),
    get: (date, name) => (name === 'now' ? () => now() + offset : Reflect.get(date, name)),
  });
}
