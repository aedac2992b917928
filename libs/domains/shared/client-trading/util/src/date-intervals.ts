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

/** What is left of an interval outside others, which have to be merged. */
export function subtractDateIntervals({ from, to }: DateInterval, others: readonly DateInterval[]): DateInterval[] {
  const parts = [new Date(0), ...others.map((other) => other.to)].map((start, at) => ({
    from: start > from ? start : from,
    to: others[at] && others[at].from < to ? others[at].from : to,
  }));
  return parts.filter((part) => part.from < part.to);
}
