import { Service } from '@angular/core';

/** In ms. Each price moves about ten times a second at most, so none is left out. */
const WAIT = 64;

/** Draws rows that move at nearly the same time in one frame: each frame costs a phone as much as several rows. */
@Service()
export class RowDrawing {
  private readonly due = new Set<() => void>();

  /** @param draw The same function for the same row. */
  request(draw: () => void): void {
    if (!this.due.size) setTimeout(() => this.drawAll(), WAIT);
    this.due.add(draw);
  }

  private drawAll(): void {
    const rows = [...this.due];
    this.due.clear();
    for (const draw of rows) draw();
  }
}
