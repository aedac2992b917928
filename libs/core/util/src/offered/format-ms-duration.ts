const SPANS = { day: 86_400_000, hour: 3_600_000, minute: 60_000, second: 1000, millisecond: 1 };

/** 3,661,000 ms are "1 hour, 1 minute, 1 second". */
export function formatMsDuration(ms: number): string {
  let rest = Math.floor(Math.abs(ms));
  return Object.entries(SPANS)
    .flatMap(([name, length]) => {
      const count = Math.floor(rest / length);
      rest %= length;
      return count ? `${count} ${name}${count === 1 ? '' : 's'}` : [];
    })
    .join(', ');
}
