import { type Observable, defer, filter, fromEvent, interval, merge } from 'rxjs';

/** In ms: as long as this, no page only hangs, and no clock is set without a reason. */
const GAP = 3000;
/** In ms: as old as figures may get that nothing announces. */
const LONGEST_AGE = 60_000;

/** Emits whenever the page comes into view again. */
export const tabVisible = (): Observable<Event> =>
  fromEvent(document, 'visibilitychange').pipe(filter(() => document.visibilityState === 'visible'));

/** Emits when it is worth asking again at once: the client is back on the page, or the device is back online. */
export const comeback = (): Observable<Event> => merge(tabVisible(), fromEvent(window, 'online'));

/** Emits whenever figures that nothing announces are to be read again: each minute while the client looks, and when they come back. */
export const whileLooking = (): Observable<unknown> =>
  merge(interval(LONGEST_AGE), comeback()).pipe(filter(() => !document.hidden));

/**
 * Emits once the device has slept, before its first press reaches anything: most clocks that only count on stand still meanwhile,
 * and so do all timers.
 */
export const awakened = (): Observable<unknown> =>
  defer(() => {
    const look = () => ({ day: Date.now(), lead: Date.now() - performance.now(), isVisible: !document.hidden });
    let last = look();
    const presses = ['pointerdown', 'keydown'].map((type) => fromEvent(window, type, { capture: true }));
    return merge(interval(1000), fromEvent(document, 'visibilitychange'), ...presses).pipe(
      filter(() => {
        const [before, now] = [last, (last = look())];
        // The timers of a hidden page rest without any sleep.
        return Math.abs(now.lead - before.lead) > GAP || (before.isVisible && now.day - before.day > GAP);
      }),
    );
  });
