import { TZDate } from '@date-fns/tz';
import { addDays, isValid, parseISO, setDay, startOfDay } from 'date-fns';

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
function normalizeZone(zone: string): string | undefined {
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

const toDate = (value: Date | string): Date => (typeof value === 'string' ? QkDateFactory.dateFromIsoString(value) : value);

/**
 * Clock and time zones. A "zoned date" is an instant whose civil fields (`getHours` and so on, and every pattern of
 * date-fns) show the clock of its zone.
 */
export class QkDateFactory {
  static getDate(): Date {
    return new Date();
  }

  /** Milliseconds, with a fraction; a change of the device's clock does not touch them. */
  static getPerformanceNow(): number {
    return performance.now();
  }

  /** Text without an offset is read in the device's zone. Unreadable text gives the invalid date. */
  static dateFromIsoString(text: string): Date {
    return typeof text === 'string' ? parseISO(text) : new Date(NaN);
  }

  static buildDateFromISOString(text: string): Date {
    return QkDateFactory.dateFromIsoString(text);
  }

  /** The instant at which the zone's clock shows the civil fields of the date. */
  static buildUtcFromZonedDate(date: Date | string, zone: string): Date {
    const civil = toDate(date);
    const name = normalizeZone(zone);
    if (!name || !isValid(civil)) return new Date(NaN);
    const [year, month, day] = [civil.getFullYear(), civil.getMonth(), civil.getDate()];
    const time = [civil.getHours(), civil.getMinutes(), civil.getSeconds(), civil.getMilliseconds()] as const;
    return new Date(+new TZDate(year, month, day, ...time, name));
  }

  static utcToZonedTime(date: Date | string, zone: string): Date {
    const name = normalizeZone(zone);
    return name ? new TZDate(+toDate(date), name) : new Date(NaN);
  }

  static startOfDayUTC(date: Date): Date {
    return new Date(new Date(date).setUTCHours(0, 0, 0, 0));
  }

  static isSameDayUTC(one: Date, other: Date): boolean {
    return +QkDateFactory.startOfDayUTC(one) === +QkDateFactory.startOfDayUTC(other);
  }

  static startOfDay(date: Date): Date {
    return startOfDay(date);
  }

  static getLocalTimezone(): string {
    return Intl.DateTimeFormat().resolvedOptions().timeZone;
  }

  /** Within the date's own week, which runs from Sunday to Saturday; a day beyond 0 to 6 leaves the week. */
  static setDayOfWeekAndTime(date: Date, day: number, hour: number, minute: number, second = 0, millisecond = 0): Date {
    const moved = setDay(date, day, { weekStartsOn: 0 });
    moved.setHours(hour, minute, second, millisecond);
    return moved;
  }

  /** The schedule's periods as they fall into the current week of the server's clock, in the order of the schedule. */
  static getTradingHourIntervals(now: Date, { serverTimeZone, intervals }: TradingHours): DateInterval[] {
    const serverTime = QkDateFactory.utcToZonedTime(now, serverTimeZone);
    const sunday = QkDateFactory.setDayOfWeekAndTime(serverTime, 0, 0, 0);
    const [before, behind] = [-1, 15].map((days) => addDays(sunday, days).getTimezoneOffset());
    // Asking the zone for each moment takes a hundred times longer, and is only needed while its clocks change.
    const at = ({ day, hour, minute }: WeeklyTimePoint, days = 0) =>
      before === behind
        ? new Date(+sunday + (day + days) * DAY + hour * HOUR + minute * MINUTE)
        : new Date(+addDays(QkDateFactory.setDayOfWeekAndTime(serverTime, day, hour, minute), days));
    return intervals.map(({ from, to }) => ({ from: at(from), to: at(to, to.day < from.day ? 7 : 0) }));
  }

  /** Month, day, year. */
  static parseImaskDate(text: string): Date {
    const [, month, day, year] = (/^(\d{1,2})\/(\d{1,2})\/(\d{1,4})$/.exec(text) ?? []).map(Number);
    const date = startOfDay(new Date());
    date.setFullYear(year, month - 1, day);
    return date.getMonth() === month - 1 && date.getDate() === day ? date : new Date(NaN);
  }

  static buildDateFromUsDateFormat(text: string): Date | undefined {
    const parts = /^(\d\d)\/(\d\d)\/(\d{4})$/.exec(text);
    if (!parts) return undefined;
    const date = QkDateFactory.dateFromIsoString(`${parts[3]}-${parts[1]}-${parts[2]}`);
    return isValid(date) ? date : undefined;
  }

  /** Reads "1:05PM"; seconds stay as they were. */
  static setTimeFrom12HFormat(date: Date, text: string): Date | undefined {
    const parts = /^([1-9]|0\d|1[0-2]):([0-5]\d)(AM|PM|am|pm)$/.exec(text);
    if (!parts) return undefined;
    const changed = new Date(date);
    changed.setHours(QkDateFactory.convertHoursTo12HourClock(Number(parts[1]), parts[3]), Number(parts[2]));
    return changed;
  }

  /** Hours of the 12-hour clock as hours of the 24-hour clock. */
  static convertHoursTo12HourClock(hours: number, suffix: string): number {
    const afternoon = suffix.toLowerCase() === 'pm';
    if (hours === 12) return afternoon ? 12 : 0;
    return afternoon ? hours + 12 : hours;
  }
}
