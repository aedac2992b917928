import { levelsBetween } from './ticks';

/** A round percentage, and where it stands. */
export interface Level {
  readonly value: number;
  readonly text: string;
  /** In parts of a hundred from the top. */
  readonly y: number;
}

/** Spreads results between a top and a bottom, both in parts of a hundred; zero is always among them. */
export function scaleBetween(results: readonly number[], top: number, bottom: number) {
  const [lowest, highest] = [Math.min(0, ...results), Math.max(0, ...results)];
  const yOf = (value: number) =>
    highest === lowest ? (top + bottom) / 2 : bottom - ((value - lowest) / (highest - lowest)) * (bottom - top);
  const levels = levelsBetween(lowest, highest).map((value): Level => ({
    value,
    text: `${value}%`.replace('-', '−'),
    y: yOf(value),
  }));
  return { yOf, levels };
}
