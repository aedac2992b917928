import { Service } from '@angular/core';
import { round } from '@qk/trading-math';

/** The arithmetic of one box: what becomes of an entered value, and where a step leads. */
@Service({ autoProvided: false })
export class BoundedStepService {
  digits = 2;
  /** The least and the most. */
  boundaries: readonly [number, number] = [0, Infinity];
  /** Steps lead to multiples of it. */
  grid = 0;

  /** What a client has typed is never changed into another amount: the ticket says why it can't be sent. */
  checkBoundaries(value: number): number {
    return round(value, this.digits);
  }

  plus(value: number, step: number): number {
    return this.keep(value + step);
  }

  minus(value: number, step: number): number {
    return this.keep(value - step);
  }

  private keep(value: number): number {
    const [least, most] = this.boundaries;
    const { grid, digits } = this;
    const met = grid ? Math.round(round(value / grid, 6)) * grid : value;
    return Math.min(most, Math.max(least, round(met, digits)));
  }
}
