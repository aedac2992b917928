import {
  DestroyRef,
  ElementRef,
  type Signal,
  afterNextRender,
  afterRenderEffect,
  computed,
  effect,
  inject,
  signal,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { createScrollObserver } from '@wv/design-system/adaptive-panel';
import { fromEvent, merge } from 'rxjs';

/** Rows come and go by so many, and so many more exist above and below the view. A phone draws no more of them in one go. */
const STEP = 5;

/** What of a list is in view, in px from the top of its first row. */
export interface RowView {
  top: number;
  height: number;
}

const afterFrame = (work: () => void) => requestAnimationFrame(() => setTimeout(work));

/** In rows: more than most screens show. */
const PORTION = 20;

/** The rows of a long list that each have their element: the first ones at once, and some more below them after each frame. */
export function inPortions<Row>(rows: Signal<readonly Row[]>): Signal<readonly Row[]> {
  const most = signal(PORTION);
  effect(() => {
    if (rows().length > most()) afterFrame(() => most.update((count) => count + PORTION));
  });
  return computed(() => (rows().length > most() ? rows().slice(0, most()) : rows()));
}

const viewOfScroller = ({ scrollTop: top, clientHeight: height }: HTMLElement): RowView => ({ top, height });

/**
 * Which rows of a long list are in view, and which exist: a few more, which are drawn after these, one in each frame. All rows are
 * equally high. Where something else than the list itself scrolls, `viewOf` says what is in view.
 */
export function injectRowWindow(
  scroller: Signal<ElementRef<HTMLElement>>,
  count: Signal<number>,
  rowHeight: Signal<number>,
  viewOf = viewOfScroller,
) {
  /** Until the browser has placed the list, a window's height of it counts as in view, but only the first rows exist. */
  const guess = { top: 0, height: innerHeight };
  const view = signal<RowView>(guess, { equal: (a, b) => a !== guess && a.top === b.top && a.height === b.height });
  const look = () => view.set(viewOf(scroller().nativeElement));
  /** How many rows may exist. They are drawn in several frames, so that the page answers taps in between. */
  const most = signal(STEP);
  const addRows = () => {
    const missing = inView() - start() - most();
    most.update((rows) => (missing <= -2 * STEP ? Infinity : rows + (missing > 0 ? Math.min(missing, STEP) : 1)));
    if (most() < Infinity) afterFrame(addRows);
  };
  const isFilled = computed(() => count() > 0 && view() !== guess);
  const filling = effect(() => {
    if (!isFilled()) return;
    filling.destroy();
    afterFrame(addRows);
  });
  const resizes = new ResizeObserver(look);
  afterNextRender(() => resizes.observe(scroller().nativeElement));
  inject(DestroyRef).onDestroy(() => resizes.disconnect());

  const stepAt = (height: number, round: (steps: number) => number) =>
    Math.min(count(), round(height / rowHeight() / STEP) * STEP);
  const first = computed(() => stepAt(view().top, Math.floor));
  const behind = computed(() => stepAt(view().top + view().height, Math.ceil));
  /** The first row below the view. */
  const inView = computed(() => Math.ceil((view().top + view().height) / rowHeight()));
  const start = computed(() => Math.max(0, first() - (most() < Infinity ? 0 : STEP)));
  const end = computed(() => Math.min(count(), behind() + STEP, start() + most()));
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

/** For a list that scrolls with what is around it: looks whenever it has moved, and after it was drawn with other `rows`. */
export function lookWhileScrolling(rows: () => unknown, look: () => void): void {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const untilDestroyed = takeUntilDestroyed<Event>();
  afterNextRender(() => merge(createScrollObserver(host), fromEvent(window, 'resize')).pipe(untilDestroyed).subscribe(look));
  afterRenderEffect(() => {
    if (rows()) afterFrame(look); // by then the browser has placed them, and need not do so twice
  });
}

/** The first of these elements that reaches below `y`, or their number. They stand one below the other. */
function findBelow(rows: HTMLCollection, y: number): number {
  let from = 0;
  let to = rows.length;
  while (from < to) {
    const middle = (from + to) >> 1;
    if (rows[middle].getBoundingClientRect().bottom > y) to = middle;
    else from = middle + 1;
  }
  return from;
}

/** Counted in rows, each of which is 1 high. */
function rowsInView(list: HTMLElement): RowView {
  const rows = (list.querySelector('ul, tbody') ?? list).children;
  const top = findBelow(rows, 0);
  return { top, height: findBelow(rows, innerHeight) + 1 - top };
}

/**
 * Tells which rows are in view or nearly so, for the component of a list that scrolls with what is around it. Each row has its element
 * from the start, so that a search, a screen reader and the scroll bar know them all; far from the view, it holds a name
 * and nothing else. Rows may differ in height.
 */
export function injectNearRows(rows: () => readonly unknown[]): (row: number) => boolean {
  const count = computed(() => rows().length);
  const { start, end, look } = injectRowWindow(signal(inject<ElementRef<HTMLElement>>(ElementRef)), count, signal(1), rowsInView);
  lookWhileScrolling(count, look);
  return (row) => row >= start() && row < end();
}
