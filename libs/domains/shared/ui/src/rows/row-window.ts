import { DestroyRef, type ElementRef, type Signal, afterNextRender, computed, inject, signal } from '@angular/core';

/** Rows come and go by so many, and so many more exist above and below the view. */
const STEP = 5;

/** What of a list is in view, in px from the top of its first row. */
export interface RowView {
  top: number;
  height: number;
}

const viewOfScroller = ({ scrollTop: top, clientHeight: height }: HTMLElement): RowView => ({ top, height });

/**
 * Which rows of a long list are in view, and which exist: a few more, once these are drawn. All rows are equally high. Where
 * something else than the list itself scrolls, `viewOf` says what is in view.
 */
export function injectRowWindow(
  scroller: Signal<ElementRef<HTMLElement>>,
  count: Signal<number>,
  rowHeight: Signal<number>,
  viewOf = viewOfScroller,
) {
  /** Until the browser has placed the list, a window's height of it counts as in view, but no row exists. */
  const guess = { top: 0, height: innerHeight };
  const view = signal<RowView>(guess, { equal: (a, b) => a !== guess && a.top === b.top && a.height === b.height });
  const look = () => view.set(viewOf(scroller().nativeElement));
  const spare = signal(0);
  const resizes = new ResizeObserver(look);
  afterNextRender(() => {
    resizes.observe(scroller().nativeElement);
    requestAnimationFrame(() => setTimeout(() => spare.set(STEP)));
  });
  inject(DestroyRef).onDestroy(() => resizes.disconnect());

  const stepAt = (height: number, round: (steps: number) => number) =>
    Math.min(count(), round(height / rowHeight() / STEP) * STEP);
  const first = computed(() => stepAt(view().top, Math.floor));
  const behind = computed(() => stepAt(view().top + view().height, Math.ceil));
  const start = computed(() => Math.max(0, first() - spare()));
  const end = computed(() => (view() === guess ? 0 : Math.min(count(), behind() + spare())));
  return {
    /** In view are the rows from `first` to the one before `behind`. */
    first,
    behind,
    start,
    end,
    /** In px: the room of the rows that do not exist. */
    above: computed(() => start() * rowHeight()),
    below: computed(() => (count() - end()) * rowHeight()),
    look,
  };
}
