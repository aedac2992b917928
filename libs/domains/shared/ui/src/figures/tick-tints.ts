import { Service } from '@angular/core';

/** In ms, as the design asks. */
const DURATION = 200;

/** Marks cells whose price has just moved. One timer takes all the marks away again, however many prices move. */
@Service()
export class TickTints {
  /** When each mark ends; the first to end comes first. */
  private readonly ends = new Map<HTMLElement, number>();
  /** What follows the mark of some cells. */
  private readonly sequels = new WeakMap<HTMLElement, () => void>();
  private isWaiting = false;

  /** `sequel` runs once the mark is gone, unless another one has taken its place by then. */
  show(cell: HTMLElement, tick: 'up' | 'down' | 'even', sequel?: () => void): void {
    if (cell.dataset['tick'] !== tick) cell.dataset['tick'] = tick;
    if (sequel) this.sequels.set(cell, sequel);
    this.ends.delete(cell);
    this.ends.set(cell, performance.now() + DURATION);
    if (!this.isWaiting) this.wait(DURATION);
  }

  private wait(time: number): void {
    this.isWaiting = true;
    setTimeout(() => this.clear(), time);
  }

  private clear(): void {
    this.isWaiting = false;
    const now = performance.now();
    for (const [cell, end] of this.ends) {
      // Those that end within the next frames go along.
      if (end > now + DURATION / 4) return this.wait(end - now);
      delete cell.dataset['tick'];
      this.ends.delete(cell);
      this.sequels.get(cell)?.();
    }
  }
}
