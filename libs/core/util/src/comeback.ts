import { type Observable, filter, fromEvent, merge } from 'rxjs';

/** Emits whenever the page comes into view again. */
export const tabVisible = (): Observable<Event> =>
  fromEvent(document, 'visibilitychange').pipe(filter(() => document.visibilityState === 'visible'));

/** Emits when it is worth asking again at once: the client is back on the page, or the device is back online. */
export const comeback = (): Observable<Event> => merge(tabVisible(), fromEvent(window, 'online'));
