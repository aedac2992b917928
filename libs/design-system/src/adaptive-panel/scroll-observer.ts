import { type Observable, fromEvent, merge } from 'rxjs';

/**
 * Every scrolling that moves the element. A page of the mobile UI kit scrolls inside its shadow tree, where listeners on the
 * document hear nothing.
 */
export function createScrollObserver(element: Element): Observable<Event> {
  const around: EventTarget[] = [];
  let node: Node | null = element;
  while (node) {
    around.push(node);
    node = (node as Element).assignedSlot ?? node.parentNode ?? (node as Partial<ShadowRoot>).host ?? null;
  }
  return merge(...around.map((target) => fromEvent(target, 'scroll', { passive: true })));
}
