import { type Observable, distinctUntilChanged, fromEvent, map, of, startWith } from 'rxjs';

/** Pixels that the on-screen keyboard takes from the lower end of the page. */
export function createKeyboardObserver(): Observable<number> {
  const viewport = window.visualViewport;
  if (!viewport) return of(0);
  return fromEvent(viewport, 'resize').pipe(
    startWith(undefined),
    map(() => Math.max(0, Math.round(window.innerHeight - viewport.height * viewport.scale))),
    distinctUntilChanged(),
  );
}
