import { DestroyRef, ElementRef, type Signal, inject, linkedSignal, signal } from '@angular/core';

export interface SteadyRow<Row> {
  readonly row: Row;
  /** The list no longer has it: show it as `inert`. */
  readonly isGone: boolean;
}

/** In ms: after a tap, the next one may be on its way. */
const NEXT_TAP = 1000;

/** Whether a pointer is over the component. A finger counts as such for a moment after it has left. */
function injectPointerOver(): Signal<boolean> {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const isOver = signal(false);
  let timer: ReturnType<typeof setTimeout> | undefined;
  host.addEventListener('pointerenter', () => {
    clearTimeout(timer);
    isOver.set(true);
  });
  host.addEventListener('pointerleave', ({ pointerType }) => {
    if (pointerType === 'mouse') isOver.set(false);
    else timer = setTimeout(() => isOver.set(false), NEXT_TAP);
  });
  inject(DestroyRef).onDestroy(() => clearTimeout(timer));
  return isOver;
}

/**
 * The rows of a list that changes by itself, for the component that shows them: while a pointer is over it, every row stays where
 * it is. New ones come at the end, and those that have gone keep their place, so no press ever reaches another row than the one
 * that was aimed at. With none of its rows left, it is another list, and starts afresh; so it does when `wanted` changes, by which
 * the client has asked for other rows.
 */
export function steadyRows<Row>(
  rows: () => readonly Row[],
  idOf: (row: Row) => number | string,
  wanted: () => unknown = () => undefined,
): Signal<readonly SteadyRow<Row>[]> {
  const isHeld = injectPointerOver();
  return linkedSignal<{ current: readonly Row[]; isHeld: boolean; wanted: unknown }, readonly SteadyRow<Row>[]>({
    source: () => ({ current: rows(), isHeld: isHeld(), wanted: wanted() }),
    computation: ({ current, isHeld, wanted }, previous) => {
      const shown = previous?.value ?? [];
      const left = new Map(current.map((row) => [idOf(row), row]));
      const isSameList = previous?.source.wanted === wanted && shown.some(({ row }) => left.has(idOf(row)));
      if (!isHeld || !isSameList) return current.map((row) => ({ row, isGone: false }));
      const kept = shown.map(({ row }) => {
        const now = left.get(idOf(row));
        left.delete(idOf(row));
        return { row: now ?? row, isGone: !now };
      });
      return [...kept, ...[...left.values()].map((row) => ({ row, isGone: false }))];
    },
  }).asReadonly();
}
