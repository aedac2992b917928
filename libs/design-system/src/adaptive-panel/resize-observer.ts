import { Observable } from 'rxjs';

/** The element's outer size in whole pixels, at once and after each change. */
export function createResizeObserver(element: HTMLElement): Observable<{ width: number; height: number }> {
  return new Observable((subscriber) => {
    const observer = new ResizeObserver(() => subscriber.next({ width: element.offsetWidth, height: element.offsetHeight }));
    observer.observe(element);
    return () => observer.disconnect();
  });
}
