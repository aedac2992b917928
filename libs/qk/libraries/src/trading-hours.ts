import { TZDate } from '@date-fns/tz';
import { addDays, setDay } from 'date-fns';

/** `day` 0 is Sunday; `hour` 24 is the end of that day. */
export interface WeeklyTimePoint {
  day: number;
  hour: number;
  minute: number;
}

export interface TradingHours {
  serverTimeZone: string;
  intervals: readonly { from: WeeklyTimePoint; to: WeeklyTimePoint }[];
}

/** Holds its start and not its end. */
export interface DateInterval {
  from: Date;
  to: Date;
}

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

const OFFSET = /^([+-])([01]\d|2[0-3])(?::?([0-5]\d))?$/;
const known = new Map<string, string | undefined>();

/** The identifier in the form that the platform knows; nothing for an unknown one. */
export function normalizeZone(zone: string): string | undefined {
  if (!zone || zone === 'Z') return 'UTC';
  const [, sign, hours, minutes = '00'] = OFFSET.exec(zone) ?? [];
  if (sign) return `${sign}${hours}:${minutes}`;
  if (!known.has(zone)) known.set(zone, isKnownName(zone) ? zone : undefined);
  return known.get(zone);
}

function isKnownName(zone: string): boolean {
  try {
    return !/^[+-]/.test(zone) && !!new Intl.DateTimeFormat('en', { timeZone: zone });
  } catch {
    return false;
  }
}

/** The same instant, whose civil fields (`getHours` and so on, and every pattern of date-fns) show the clock of the zone. */
export function utcToZonedTime(date: Date, zone: string): Date {
  const name = normalizeZone(zone);
  return name ? new TZDate(+date, name) : new Date(NaN);
}

/** Within the date's own week, which runs from Sunday to Saturday; a day beyond 0 to 6 leaves the week. */
export function setDayOfWeekAndTime(date: Date, day: number, hour: number, minute: number, second = 0, millisecond = 0): Date {
  const moved = setDay(date, day, { weekStartsOn: 0 });
  moved.setHours(hour, minute, second, millisecond);
  return moved;
}

/** The schedule's periods as they fall into the current week of the server's clock, in the order of the schedule. */
export function getTradingHourIntervals(now: Date, { serverTimeZone, intervals }: TradingHours): DateInterval[] {
  const serverTime = utcToZonedTime(now, serverTimeZone);
  const sunday = setDayOfWeekAndTime(serverTime, 0, 0, 0);
  const [before, behind] = [-1, 15].map((days) => addDays(sunday, days).getTimezoneOffset());
  // Asking the zone for each moment takes a hundred times longer, and is only needed while its clocks change.
  const at = ({ day, hour, minute }: WeeklyTimePoint, days = 0) =>
    before === behind
      ? new Date(+sunday + (day + days) * DAY + hour * HOUR + minute * MINUTE)
      : new Date(+addDays(setDayOfWeekAndTime(serverTime, day, hour, minute), days));
  return intervals.map(({ from, to }) => ({ from: at(from), to: at(to, to.day < from.day ? 7 : 0) }));
}
