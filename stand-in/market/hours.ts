import { DAY, MINUTE, startOfDay, toDate, weekdayOf } from '../clock.ts';

const WEEKDAYS = ['SUNDAY', 'MONDAY', 'TUESDAY', 'WEDNESDAY', 'THURSDAY', 'FRIDAY', 'SATURDAY'] as const;

type Session = readonly [open: string, close: string];
const wholeDay: Session = ['00:00:00', '00:00:00'];

interface Hours {
  /** Weekdays on which the market opens, 0 for Sunday. */
  days: readonly number[];
  sessions: readonly Session[];
  /** Month and day on which it stays closed, every year. */
  holidays: Readonly<Record<string, string>>;
}

const working = [1, 2, 3, 4, 5];
const yearEnd = { '01-01': 'New Year', '12-25': 'Christmas' };

/** When each kind of market trades, in the server's time. The majors never close, so that a journey works on any day. */
const HOURS = {
  always: { days: [0, 1, 2, 3, 4, 5, 6], sessions: [wholeDay], holidays: {} },
  currencies: { days: working, sessions: [wholeDay], holidays: yearEnd },
  metals: { days: working, sessions: [['01:00:00', '00:00:00']], holidays: yearEnd },
  energies: {
    days: working,
    sessions: [
      ['01:00:00', '23:00:00'],
      ['23:15:00', '00:00:00'],
    ],
    holidays: yearEnd,
  },
  indices: {
    days: working,
    sessions: [
      ['01:00:00', '23:15:00'],
      ['23:30:00', '00:00:00'],
    ],
    holidays: yearEnd,
  },
  america: { days: working, sessions: [['16:30:00', '23:00:00']], holidays: { ...yearEnd, '07-04': 'Independence Day' } },
  europe: {
    days: working,
    sessions: [['10:00:00', '18:30:00']],
    holidays: { ...yearEnd, '05-01': 'Labour Day', '12-26': 'Boxing Day' },
  },
  asia: {
    days: working,
    sessions: [
      ['02:00:00', '04:30:00'],
      ['05:30:00', '08:00:00'],
    ],
    holidays: { '01-01': 'New Year', '01-02': 'New Year', '12-31': 'New Year’s Eve' },
  },
} satisfies Record<string, Hours>;
export type HoursName = keyof typeof HOURS;

const minuteOf = (time: string) => Number(time.slice(0, 2)) * 60 + Number(time.slice(3, 5));
const spans = new Map<string, readonly (readonly [number, number])[]>();

/** The trading sessions of one day of the server as moments; none on a closed day. */
export function sessionsOn(name: HoursName, day: number): readonly (readonly [from: number, to: number])[] {
  const key = name + day;
  let found = spans.get(key);
  if (!found) {
    const { days, sessions, holidays }: Hours = HOURS[name];
    const start = startOfDay(day);
    const open = days.includes(weekdayOf(day)) && !(toDate(day).slice(5) in holidays);
    found = open
      ? sessions.map(([from, to]) => [
          start + minuteOf(from) * MINUTE,
          to === wholeDay[1] ? startOfDay(day + 1) : start + minuteOf(to) * MINUTE,
        ])
      : [];
    spans.set(key, found);
  }
  return found;
}

const schedules = Object.fromEntries(
  Object.entries<Hours>(HOURS).map(([name, { days, sessions }]) => {
    const times = sessions.map(([openTime, closeTime]) => ({ openTime, closeTime }));
    return [name, days.map((day) => ({ day: WEEKDAYS[day], sessions: { quotes: times, trading: times } }))];
  }),
);
/** The weekly schedule in the wire's form. */
export const scheduleOf = (name: HoursName) => schedules[name];

/** The closed days of the year around a day, in the wire's form. */
export function holidaysOf(name: HoursName, today: number) {
  const holidays: Hours['holidays'] = HOURS[name].holidays;
  const year = new Date(today * DAY).getUTCFullYear();
  return [year, year + 1].flatMap((each) =>
    Object.entries(holidays).map(([date, description]) => {
      const day = Date.parse(`${each}-${date}`) / DAY;
      return {
        fromDate: new Date(startOfDay(day)).toISOString(),
        toDate: new Date(startOfDay(day + 1)).toISOString(),
        description,
      };
    }),
  );
}
