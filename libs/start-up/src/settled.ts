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
 * long enough to be seen there. The same thumb has to rest as long before it sends again.
 */
export function watchSenders(): (control: Element | null) => boolean {
  let places: ReadonlyMap<Element, Place> = new Map();
  /** When each was last pressed or at work. */
  const uses = new WeakMap<Element, number>();
  const scrolled = new Set<EventTarget | null>();
  let last: Element | null = null;
  const look = () => {
    const now = performance.now();
    const placeOf = (control: Element): Place => {
      const { x, y } = control.getBoundingClientRect();
      const known = places.get(control);
      if (known && Math.hypot(x - known.x, y - known.y) < STILL) return known;
      // Those who scroll look at what they move.
      const isMovedByClient = known && [...scrolled].some((area) => area instanceof Node && area.contains(control));
      return { x, y, since: isMovedByClient ? known.since : now };
    };
    const senders = [...document.querySelectorAll(SENDS)];
    for (const control of senders) if (control.ariaBusy) uses.set(control, now);
    // A price button that sends only while one-click ordering is on begins anew each time.
    places = new Map(senders.map((control) => [control, placeOf(control)]));
    scrolled.clear();
  };
  setInterval(look, PACE);
  addEventListener('scroll', ({ target }) => scrolled.add(target), { capture: true, passive: true });
  addEventListener('pointercancel', () => (last = null), { capture: true, passive: true }); // a finger that scrolls presses nothing
  return (control) => {
    const isRepeated = control === last;
    last = control;
    if (!control?.matches(SENDS)) return true;
    look();
    const [now, used] = [performance.now(), isRepeated ? uses.get(control) : undefined];
    uses.set(control, now);
    return now - Math.max(places.get(control)?.since ?? 0, used ?? 0) >= TIME_TO_SEE;
  };
}
