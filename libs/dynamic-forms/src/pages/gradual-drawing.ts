import { DestroyRef, computed, inject, signal } from '@angular/core';
import { type Observable, Subscription } from 'rxjs';

const ROWS_AT_ONCE = 14;
const ROWS_PER_FRAME = 8;

/** Draws what fits on a screen first, and the rest of a long form in the frames after the client has seen it. */
export class GradualDrawing {
  /** How many rows are drawn by now. */
  readonly drawn = signal(0);
  readonly isComplete = computed(() => this.drawn() >= this.rows());
  private readonly rows = signal(0);
  private waiting = Subscription.EMPTY;
  private frame = 0;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.stop());
  }

  start(rows: number, canBeSeen$: Observable<unknown>): void {
    this.stop();
    this.rows.set(rows);
    this.drawn.set(ROWS_AT_ONCE);
    const goOn = () => {
      if (this.isComplete()) return;
      this.drawn.update((count) => count + ROWS_PER_FRAME);
      this.inNextFrame(goOn);
    };
    this.waiting = canBeSeen$.subscribe(() => this.inNextFrame(() => this.inNextFrame(goOn)));
  }

  private inNextFrame(step: () => void): void {
    this.frame = requestAnimationFrame(step);
  }

  private stop(): void {
    this.waiting.unsubscribe();
    cancelAnimationFrame(this.frame);
  }
}
