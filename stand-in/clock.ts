import { tzOffset } from '@date-fns/tz';

export const SECOND = 1000;
export const MINUTE = 60 * SECOND;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

/** The time zone in which the trading server keeps its day. */
export const SERVER_TIME_ZONE = 'Asia/Nicosia';

/** The gateway's clock. */
export class Clock {
  /** Milliseconds that the gateway is ahead of its clients. */
  offset = 0;
  /** Milliseconds that clients and gateway are ahead of this machine. */
  private readonly shift: number;

  constructor(start = Date.now()) {
    this.shift = start - Date.now();
  }

  now(): number {
    return Date.now() + this.shift + this.offset;
  }
}

const starts = new Map<number, number>();

/** The moment at which a day of the server begins; days are counted from 1 January 1970. */
export function startOfDay(day: number): number {
  let start = starts.get(day);
  if (start === undefined) {
    const midnight = day * DAY;
    // The offset of the moment itself decides; around a change of the clocks it differs from the one two hours later.
    const guess = midnight - tzOffset(SERVER_TIME_ZONE, new Date(midnight)) * MINUTE;
    start = midnight - tzOffset(SERVER_TIME_ZONE, new Date(guess)) * MINUTE;
    starts.set(day, start);
  }
  return start;
}

export function dayOf(time: number): number {
  const day = Math.floor((time + 2 * HOUR) / DAY);
  return time >= startOfDay(day + 1) ? day + 1 : day;
}

/** 0 is Sunday. */
export const weekdayOf = (day: number) => (((day + 4) % 7) + 7) % 7;

export const toDate = (day: number) => new Date(day * DAY).toISOString().slice(0, 10);
