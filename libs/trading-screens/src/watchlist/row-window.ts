import { DestroyRef, ElementRef, Signal, afterNextRender, computed, inject, signal } from '@angular/core';

/** Rows come and go by so many. */
const STEP = 8;

/** Which rows of a long list exist: those in view and a few around them. All rows are equally high. */
export function injectRowWindow(scroller: Signal<ElementRef<HTMLElement>>, count: Signal<number>, rowHeight: Signal<number>) {
  const view = signal({ top: 0, height: 0 });
  const look = () => {
    const { scrollTop: top, clientHeight: height } = scroller().nativeElement;
    view.set({ top, height });
  };
  const resizes = new ResizeObserver(look);
  afterNextRender(() => resizes.observe(scroller().nativeElement));
  inject(DestroyRef).onDestroy(() => resizes.disconnect());

  const start = computed(() => {
    const last = Math.max(0, count() - 1);
    return Math.max(0, Math.floor(Math.min(last, view().top / rowHeight()) / STEP) * STEP - STEP);
  });
  const end = computed(() => Math.min(count(), start() + (Math.ceil(view().height / rowHeight() / STEP) + 3) * STEP));
  return {
    start,
    end,
    /** In px: the room of the rows that do not exist. */
    above: computed(() => start() * rowHeight()),
    below: computed(() => (count() - end()) * rowHeight()),
    look,
  };
}
