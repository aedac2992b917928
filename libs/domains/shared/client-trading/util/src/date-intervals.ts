import type { DateInterval } from '@qk/libraries';

/** The same moments as intervals in their order, none of which overlaps or touches the next. */
export function mergeDateIntervals(intervals: readonly DateInterval[]): DateInterval[] {
  const merged: DateInterval[] = [];
  for (const { from, to } of intervals.toSorted((one, other) => +one.from - +other.from)) {
    const last = merged.at(-1);
    if (!(from < to)) continue;
    if (!last || last.to < from) merged.push({ from, to });
    else if (last.to < to) last.to = to;
  }
  return merged;
}
