import { DAY } from '../clock.ts';
import { wander } from '../market/bars.ts';
import { random, seedOf } from '../random.ts';
import { rounded } from '../trading/book.ts';
import type { Strategy } from './strategy-list.ts';

const YEAR = 365 * DAY;
const WEEK = 7 * DAY;
/** How many numbers a small curve has. */
export const POINTS = 60;
const PERIODS: Record<string, number> = { '1M': YEAR / 12, '3M': YEAR / 4, '1Y': YEAR };

/** What 1 invested at the start of a strategy has become. It depends on nothing but the moment, as prices do. */
export function worth({ handle, growth, swing, since }: Strategy, time: number): number {
  const seed = seedOf(handle);
  const start = Date.parse(since);
  const stray = (moment: number) => wander(seed, moment / DAY);
  return Math.exp((0.8 * growth * (time - start)) / YEAR + (swing / 75) * (stray(time) - stray(start)));
}

/** In percent. */
export const change = (strategy: Strategy, from: number, to: number) =>
  rounded((worth(strategy, to) / worth(strategy, from) - 1) * 100, 2);

export const startOf = (strategy: Strategy, period: unknown, now: number) =>
  Math.max(Date.parse(strategy.since), now - (PERIODS[String(period)] ?? Infinity));

/** The result in percent at evenly spaced moments, from 0 on: one scale for all strategies. */
export const curve = (strategy: Strategy, from: number, to: number, points = POINTS): number[] =>
  Array.from({ length: points }, (_, at) => change(strategy, from, from + ((to - from) * at) / (points - 1)));

/** The deepest fall below an earlier peak, in percent, with the moment of its bottom, and the longest time below a peak. */
export function drops(strategy: Strategy, to: number, from = Date.parse(strategy.since)) {
  let peak = 0;
  let peakTime = 0;
  let largest = 0;
  let time = to;
  let longest = 0;
  for (let moment = from; moment <= to; moment += WEEK) {
    const value = worth(strategy, moment);
    if (value >= peak) [peak, peakTime] = [value, moment];
    longest = Math.max(longest, moment - peakTime);
    const drop = (value / peak - 1) * 100;
    if (drop < largest) [largest, time] = [drop, moment];
  }
  return { largest: rounded(largest, 2), time, longestDays: Math.round(longest / DAY) };
}

export const riskOf = (drop: number) => (drop > -7 ? 'LOW' : drop > -15 ? 'MEDIUM' : 'HIGH');

/** Results by month in percent, the latest year first; null where there was none. */
export function months(strategy: Strategy, now: number) {
  const begin = Date.parse(strategy.since);
  const result = (from: number, to: number) =>
    to <= begin || from >= now ? null : change(strategy, Math.max(from, begin), Math.min(to, now));
  const years = [];
  for (let year = new Date(now).getUTCFullYear(); year >= new Date(begin).getUTCFullYear(); year--) {
    years.push({
      year,
      months: Array.from({ length: 12 }, (_, month) => result(Date.UTC(year, month), Date.UTC(year, month + 1))),
      total: result(Date.UTC(year, 0), Date.UTC(year + 1, 0)),
    });
  }
  return years;
}

export function riskAndTrades(strategy: Strategy, now: number) {
  const { longestDays } = drops(strategy, now);
  const weeks = Array.from({ length: 52 }, (_, at) => change(strategy, now - (at + 1) * WEEK, now - at * WEEK));
  const mean = weeks.reduce((sum, week) => sum + week, 0) / weeks.length;
  const deviation = Math.sqrt(weeks.reduce((sum, week) => sum + (week - mean) ** 2, 0) / weeks.length);
  const days = Array.from({ length: 250 }, (_, at) => change(strategy, now - (at + 1) * DAY, now - at * DAY));
  const by = (place: number) => random(seedOf(strategy.handle), place);
  const trade = strategy.funds / 500;
  return {
    risk: {
      volatility: rounded(deviation * Math.sqrt(52), 1),
      longestBelowPeak: longestDays,
      averageLoss: -rounded(trade * (0.6 + by(1)), 2),
      worstDay: Math.min(...days),
    },
    trades: {
      winRatio: rounded(46 + 26 * by(2), 1),
      averageProfit: rounded(trade * (0.7 + by(3)), 2),
      perDay: rounded(0.4 + 5 * by(4), 1),
      averageHours: Math.round(2 + 40 * by(5)),
      sharpe: rounded((mean / (deviation || 1)) * Math.sqrt(52), 2),
    },
  };
}
