import { DestroyRef, type ElementRef, type Signal, afterNextRender, computed, inject, signal } from '@angular/core';

/** Rows come and go by so many, and so many more exist above and below the view. */
const STEP = 5;

/** Which rows of a long list are in view, and which exist: a few more. All rows are equally high. */
export function injectRowWindow(scroller: Signal<ElementRef<HTMLElement>>, count: Signal<number>, rowHeight: Signal<number>) {
  const view = signal({ top: 0, height: 0 });
  const look = () => {
    const { scrollTop: top, clientHeight: height } = scroller().nativeElement;
    view.set({ top, height });
  };
  const resizes = new ResizeObserver(look);
  afterNextRender(() => resizes.observe(scroller().nativeElement));
  inject(DestroyRef).onDestroy(() => resizes.disconnect());

  const stepAt = (height: number, round: (steps: number) => number) =>
    Math.min(count(), round(height / rowHeight() / STEP) * STEP);
  const first = computed(() => stepAt(view().top, Math.floor));
  const behind = computed(() => stepAt(view().top + view().height, Math.ceil));
  const start = computed(() => Math.max(0, first() - STEP));
  const end = computed(() => Math.min(count(), behind() + STEP));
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
