import { type Bar, cut, join, scale, wander } from './bars.ts';
import { type Clock, DAY, HOUR, MINUTE, SECOND, dayOf, startOfDay, weekdayOf } from '../clock.ts';
import { sessionsOn } from './hours.ts';
import { INSTRUMENTS, type Instrument } from './instruments.ts';
import { random } from '../random.ts';

export interface Quote {
  /** Milliseconds since 1970 at which this price came up. */
  time: number;
  bid: number;
  ask: number;
}

/** A stretch of one trading day with the bar that its ticks make up. */
interface Stretch {
  from: number;
  to: number;
  /** Position in `LENGTHS`. */
  depth: number;
  bar: Bar;
}

/** A day's bar is cut into these, one after the other, down to the minute. */
const LENGTHS = [DAY, 4 * HOUR, HOUR, 30 * MINUTE, 15 * MINUTE, 5 * MINUTE, MINUTE];
const DEPTHS: Record<string, number> = { D1: 0, H4: 1, H1: 2, M30: 3, M15: 4, M5: 5, M1: 6 };
const SPANS: Record<string, (day: number) => number> = {
  W1: (day) => day - ((weekdayOf(day) + 6) % 7),
  MN: (day) => Date.parse(`${new Date(day * DAY).toISOString().slice(0, 7)}-01`) / DAY,
  Y1: (day) => Date.parse(`${new Date(day * DAY).toISOString().slice(0, 4)}-01-01`) / DAY,
};
export const FREQUENCIES = [...Object.keys(DEPTHS), ...Object.keys(SPANS)];

/**
 * The prices of every instrument. They are a function of the moment, worked out from the day's bar down to the tick,
 * so an instrument costs nothing until somebody asks, and a candle is exactly what its ticks were.
 */
export class Market {
  readonly instruments: ReadonlyMap<string, Instrument> = INSTRUMENTS;
  private readonly clock: Clock;
  private readonly minutes = new Map<Instrument, { from: number; prices: Float64Array }>();
  /** Moments at which a test moved a price, with the factor that holds from then on. */
  private readonly moves = new Map<Instrument, { time: number; factor: number }[]>();

  constructor(clock: Clock) {
    this.clock = clock;
  }

  isOpen(instrument: Instrument, time = this.clock.now()): boolean {
    return sessionsOn(instrument.hours, dayOf(time)).some(([from, to]) => from <= time && time < to);
  }

  /** The last price up to a moment, also while the market is closed. */
  quote(instrument: Instrument, time = this.clock.now()): Quote {
    const moment = this.lastTrade(instrument, time);
    const from = moment - (moment % MINUTE);
    let minute = this.minutes.get(instrument);
    if (minute?.from !== from) {
      minute = { from, prices: this.ticks(instrument, from) };
      this.minutes.set(instrument, minute);
    }
    const at = Math.floor((moment - from) / instrument.pace);
    const tick = from + at * instrument.pace;
    const bid = this.round(instrument, minute.prices[at] * this.factor(instrument, tick));
    // Spreads breathe, and are wide in the first minutes of the server's day.
    const quiet = instrument.assetClass === 'FOREX' && tick - startOfDay(dayOf(tick)) < 5 * MINUTE ? 4 : 1;
    const spread = Math.max(1, Math.round(instrument.spread * quiet * (0.8 + 0.4 * random(instrument.seed, tick / 1000))));
    return { time: tick, bid, ask: this.round(instrument, bid + spread / 10 ** instrument.digits) };
  }

  /** The candles of the sell price that begin within a range, the running one up to now. */
  candles(instrument: Instrument, frequency: string, from: number, to: number, limit: number): (Bar & { time: number })[] {
    const now = this.clock.now();
    const last = Math.min(to, now);
    const found: (Bar & { time: number })[] = [];
    const add = (time: number, bar: Bar) => {
      const [open, high, low, close] = [bar.open, bar.high, bar.low, bar.close].map((price) => this.round(instrument, price));
      found.push({ time, open, high, low, close });
    };
    if (frequency in DEPTHS) {
      for (let day = dayOf(last); day >= dayOf(from) && found.length < limit; day--) {
        const stretches = this.cutTo(this.day(instrument, day), DEPTHS[frequency], instrument);
        for (const stretch of stretches.reverse()) {
          const bar = stretch.from >= from && stretch.from <= last && this.settle(instrument, stretch, now);
          if (bar) add(stretch.from, bar);
        }
      }
    } else {
      const firstDay = SPANS[frequency];
      for (let day = dayOf(last); day >= dayOf(from) && found.length < limit;) {
        const first = firstDay(day);
        const bars: Bar[] = [];
        for (let each = first; each < first + 366 && firstDay(each) === first && startOfDay(each) <= now; each++) {
          const stretch = this.day(instrument, each);
          const bar = stretch && this.settle(instrument, stretch, now);
          if (bar) bars.push(bar);
        }
        if (bars.length && startOfDay(first) >= from) add(startOfDay(first), join(bars));
        day = first - 1;
      }
    }
    return found.slice(0, limit).reverse();
  }

  /** Today's figures, or those of the last trading day while there is none today. */
  figures(instrument: Instrument) {
    const now = this.clock.now();
    const stretch = this.day(instrument, this.latestDay(instrument));
    const today = stretch && this.settle(instrument, stretch, now);
    const price = (value = instrument.price) => this.round(instrument, value);
    return {
      todayOpen: price(today?.open),
      dailyHigh: price(today?.high),
      dailyLow: price(today?.low),
      previousClose: this.previousClose(instrument),
    };
  }

  /** Among the figures, this one alone is quickly found. */
  previousClose(instrument: Instrument): number {
    const day = this.day(instrument, this.tradingDayBefore(instrument, this.latestDay(instrument)));
    const bar = day && this.settle(instrument, day, this.clock.now());
    return this.round(instrument, bar?.close ?? instrument.price);
  }

  /** Moves an instrument to a price at once, for tests that wait for a trigger; it wanders on from there. */
  move(instrument: Instrument, bid: number): void {
    const time = this.clock.now();
    const factor = (this.factor(instrument, time) * bid) / this.quote(instrument, time).bid;
    const tick = time - (time % instrument.pace);
    this.moves.set(instrument, [...(this.moves.get(instrument) ?? []), { time: tick, factor }]);
  }

  round({ digits, tick }: Instrument, price: number): number {
    const points = tick ? 1 / tick : 10 ** digits;
    return Math.round(price * points) / points;
  }

  private factor(instrument: Instrument, time: number): number {
    return this.moves.get(instrument)?.findLast((move) => move.time <= time)?.factor ?? 1;
  }

  private lastTrade(instrument: Instrument, time: number): number {
    for (let day = dayOf(time); ; day--) {
      const session = sessionsOn(instrument.hours, day).findLast(([from]) => from <= time);
      if (session) return Math.min(time, session[1] - 1);
    }
  }

  private latestDay(instrument: Instrument): number {
    const now = this.clock.now();
    let day = dayOf(now);
    while (!sessionsOn(instrument.hours, day).some(([from]) => from <= now)) day--;
    return day;
  }

  private tradingDayBefore(instrument: Instrument, day: number): number {
    do day--;
    while (!sessionsOn(instrument.hours, day).length);
    return day;
  }

  private day(instrument: Instrument, day: number): Stretch | undefined {
    if (!sessionsOn(instrument.hours, day).length) return undefined;
    const level = (at: number) =>
      instrument.price * Math.exp(instrument.walks.reduce((sum, [seed, share]) => sum + share * wander(seed, at), 0));
    const gap = instrument.hours === 'always' ? 0 : (random(instrument.seed, day) - 0.5) * 0.4 * instrument.swing;
    const open = level(this.tradingDayBefore(instrument, day)) * (1 + gap);
    const close = level(day);
    const high = Math.max(open, close) * (1 + instrument.swing * 0.6 * random(instrument.seed + 1, day));
    const low = Math.min(open, close) * (1 - instrument.swing * 0.6 * random(instrument.seed + 2, day));
    return { from: startOfDay(day), to: startOfDay(day + 1), depth: 0, bar: { open, high, low, close } };
  }

  /** The next shorter stretches in which the market trades. */
  private parts(instrument: Instrument, { from, to, depth, bar }: Stretch): Stretch[] {
    const length = LENGTHS[depth + 1];
    const sessions = sessionsOn(instrument.hours, dayOf(from));
    const starts: number[] = [];
    for (let start = from; start < to; start += length) {
      if (sessions.some(([open, close]) => open < start + length && start < close)) starts.push(start);
    }
    const bars = cut(bar, starts.length, instrument.seed + depth * 7919 + from / MINUTE);
    return starts.map((start, at) => ({ from: start, to: Math.min(start + length, to), depth: depth + 1, bar: bars[at] }));
  }

  private cutTo(stretch: Stretch | undefined, depth: number, instrument: Instrument): Stretch[] {
    let stretches = stretch ? [stretch] : [];
    for (let at = 0; at < depth; at++) stretches = stretches.flatMap((each) => this.parts(instrument, each));
    return stretches;
  }

  /** A stretch's bar as traded up to now, with the moves that tests made. */
  private settle(instrument: Instrument, stretch: Stretch, now: number): Bar | undefined {
    const { from, to, depth, bar } = stretch;
    if (from > now) return undefined;
    const moved = this.moves.get(instrument)?.some(({ time }) => from < time && time < to);
    if (to <= now && !moved) return scale(bar, this.factor(instrument, from));
    if (depth < LENGTHS.length - 1) {
      const bars = this.parts(instrument, stretch).flatMap((part) => this.settle(instrument, part, now) ?? []);
      return bars.length ? join(bars) : undefined;
    }
    const prices = Array.from(
      this.ticks(instrument, from),
      (price, at) => price * this.factor(instrument, from + at * instrument.pace),
    );
    const traded = prices.slice(0, Math.floor((now - from) / instrument.pace) + 1);
    return { open: traded[0], high: Math.max(...traded), low: Math.min(...traded), close: traded[traded.length - 1] };
  }

  /** Every price of one minute, `pace` apart. */
  private ticks(instrument: Instrument, minute: number): Float64Array {
    let stretch = this.day(instrument, dayOf(minute));
    while (stretch && stretch.depth < LENGTHS.length - 1) {
      stretch = this.parts(instrument, stretch).find((part) => part.from <= minute && minute < part.to);
    }
    const prices = new Float64Array(MINUTE / instrument.pace);
    if (!stretch) return prices.fill(instrument.price);
    const bars = cut(stretch.bar, prices.length / 4, instrument.seed + minute / SECOND);
    bars.forEach(({ open, high, low, close }, at) =>
      prices.set(close < open ? [open, high, low, close] : [open, low, high, close], at * 4),
    );
    return prices;
  }
}
