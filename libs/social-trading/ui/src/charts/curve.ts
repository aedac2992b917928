/** What the curves of a list share, so that a steep one looks steep beside a flat one. */
export interface CurveScale {
  /** The largest distance between the lowest and the highest value of a curve, as a share of its first one. */
  readonly rise: number;
  /** The deepest fall below an own peak, as a share of that peak. */
  readonly depth: number;
}

export const growthOf = (values: readonly number[]) => values.map((value) => value / (values[0] || 1) - 1);

/** How far each value stands below the highest one before it, as a share of that. */
export function depthsOf(values: readonly number[]): number[] {
  let peak = -Infinity;
  return values.map((value) => {
    peak = Math.max(peak, value);
    return peak > 0 ? 1 - value / peak : 0;
  });
}

/** One scale for all curves of a list. */
export function scaleOf(curves: readonly (readonly number[])[]): CurveScale {
  const scale = { rise: 0, depth: 0 };
  for (const values of curves) {
    const growth = growthOf(values);
    scale.rise = Math.max(scale.rise, Math.max(...growth) - Math.min(...growth));
    scale.depth = Math.max(scale.depth, ...depthsOf(values));
  }
  return scale;
}

/** "0,20 10,14.5": a line through the heights, which stand at equal distances. */
export const lineThrough = (heights: readonly number[], width: number, start = 0) =>
  heights.map((height, at) => `${(start + (at * width) / Math.max(1, heights.length - 1)).toFixed(1)},${height.toFixed(1)}`);
