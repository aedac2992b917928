import { TIME_TO_SEE } from './swallow';

/** Marks what sends money or an order. */
const SENDS = '[data-sends]';
/** In ms. */
const PACE = 150;
/** In px: beside figures that change, it moves a little. */
const STILL = 8;

interface Place {
  readonly x: number;
  readonly y: number;
  /** In ms of the page's clock. */
  readonly since: number;
}

/**
 * Returns a function that tells whether a control may be pressed: one that sends money or an order has to have been in its place
 * long enough to be seen there.
 */
export function watchSenders(): (control: Element | null) => boolean {
  const places = new WeakMap<Element, Place>();
  const scrolled = new Set<EventTarget | null>();
  const look = () => {
    const now = performance.now();
    for (const control of document.querySelectorAll(SENDS)) {
      const { x, y } = control.getBoundingClientRect();
      const known = places.get(control);
      if (known && Math.hypot(x - known.x, y - known.y) < STILL) continue;
      // Those who scroll look at what they move.
      const isMovedByClient = known && [...scrolled].some((area) => area instanceof Node && area.contains(control));
      places.set(control, { x, y, since: isMovedByClient ? known.since : now });
    }
    scrolled.clear();
  };
  setInterval(look, PACE);
  addEventListener('scroll', ({ target }) => scrolled.add(target), { capture: true, passive: true });
  return (control) => {
    if (!control?.matches(SENDS)) return true;
    look();
    return performance.now() - (places.get(control)?.since ?? 0) >= TIME_TO_SEE;
  };
}
