import { Service } from '@angular/core';

/** In ms. Each price moves about ten times a second at most, so none is left out. */
const WAIT = 64;

/** In ms: how long the rows of one frame may take, with their layout and their painting. A frame has 16. */
const BUDGET = 12;

/** Draws rows that move at nearly the same time together, but in one frame no more of them than this device manages. */
@Service()
export class RowDrawing {
  private readonly due = new Set<() => void>();
  private readonly afterFrame = new MessageChannel();
  private isDrawing = false;
  private mostRows = 20;

  /** @param draw The same function for the same row. */
  request(draw: () => void): void {
    this.due.add(draw);
    if (this.isDrawing) return;
    this.isDrawing = true;
    setTimeout(() => this.drawNext(), WAIT);
  }

  private drawNext(): void {
    requestAnimationFrame(() => {
      const began = performance.now();
      const rows = [...this.due].slice(0, this.mostRows);
      for (const draw of rows) {
        this.due.delete(draw);
        draw();
      }
      // A message comes when the frame has been laid out and painted.
      this.afterFrame.port1.onmessage = () => {
        this.learn(rows.length, performance.now() - began);
        this.isDrawing = this.due.size > 0;
        if (this.isDrawing) this.drawNext();
      };
      this.afterFrame.port2.postMessage(null);
    });
  }

  /** Slowly, since a frame may also have been long for other reasons. */
  private learn(rows: number, time: number): void {
    const isTelling = rows === this.mostRows || time > BUDGET;
    if (isTelling) this.mostRows = Math.max(4, Math.round((this.mostRows + (rows * BUDGET) / Math.max(time, 1)) / 2));
  }
}
