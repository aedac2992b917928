import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Bar } from './bars.ts';
import { Clock, DAY, HOUR, MINUTE } from '../clock.ts';
import { INSTRUMENTS, type Instrument } from './instruments.ts';
import { Market } from './market.ts';

const instrument = (name: string) => INSTRUMENTS.get(name) as Instrument;
const at = (time: string) => {
  const clock = new Clock();
  clock.now = () => Date.parse(time);
  return { clock, market: new Market(clock) };
};
const sum = (bars: Bar[]) => ({
  open: bars[0].open,
  high: Math.max(...bars.map(({ high }) => high)),
  low: Math.min(...bars.map(({ low }) => low)),
  close: bars[bars.length - 1].close,
});
const figures = ({ open, high, low, close }: Bar): Bar => ({ open, high, low, close });

test('a candle is what its ticks were, the running one included', () => {
  const { clock, market } = at('2026-09-16T10:12:34.500Z');
  const euro = instrument('EURUSD');
  const candles = market.candles(euro, 'M5', clock.now() - HOUR, clock.now(), 100);
  assert.equal(candles.length, 12);
  for (const candle of candles) {
    const ticks: number[] = [];
    for (let time = candle.time; time < candle.time + 5 * MINUTE && time <= clock.now(); time += euro.pace)
      ticks.push(market.quote(euro, time).bid);
    assert.deepEqual(figures(candle), sum(ticks.map((bid) => ({ open: bid, high: bid, low: bid, close: bid }))));
  }
});

for (const name of ['EURUSD', 'US500', 'AAPL', 'JPN225']) {
  test(`the short candles of ${name} make up the long ones, also after a test moved the price`, () => {
    const { clock, market } = at('2026-09-16T17:12:34.500Z');
    market.move(instrument(name), market.quote(instrument(name)).bid * 1.02);
    clock.now = () => Date.parse('2026-09-17T21:40:00Z');
    const from = Date.parse('2026-09-14T21:00:00Z');
    const [minutes, hours, days, weeks] = ['M1', 'H1', 'D1', 'W1'].map((frequency) =>
      market.candles(instrument(name), frequency, from - 7 * DAY, clock.now(), 50_000),
    );
    const within = (bars: typeof days, start: number, length: number) =>
      bars.filter(({ time }) => start <= time && time < start + length);
    for (const day of days.slice(-3)) {
      assert.deepEqual(figures(day), sum(within(hours, day.time, DAY)));
      assert.deepEqual(figures(day), sum(within(minutes, day.time, DAY)));
    }
    const week = weeks[weeks.length - 1];
    assert.deepEqual(figures(week), sum(within(days, week.time, 7 * DAY)));
  });
}

test('markets keep their hours: night, weekend, holiday and the change of the clocks', () => {
  const cases: [string, string, boolean][] = [
    ['AAPL', '2026-09-16T13:29:59Z', false],
    ['AAPL', '2026-09-16T13:30:00Z', true],
    ['AAPL', '2026-09-16T20:00:00Z', false],
    // In winter the server is two hours ahead, in summer three.
    ['AAPL', '2026-12-16T14:29:59Z', false],
    ['AAPL', '2026-12-16T14:30:00Z', true],
    ['US500', '2026-09-16T20:20:00Z', false],
    ['XAUUSD', '2026-09-19T12:00:00Z', false],
    ['XAUUSD', '2026-12-25T12:00:00Z', false],
    ['EURUSD', '2026-12-25T12:00:00Z', true],
  ];
  for (const [name, time, isOpen] of cases) assert.equal(at(time).market.isOpen(instrument(name)), isOpen, `${name} at ${time}`);
});

test('a closed market keeps its last price', () => {
  const { market } = at('2026-09-20T12:00:00Z');
  const gold = instrument('XAUUSD');
  const friday = Date.parse('2026-09-18T20:59:59.999Z');
  assert.deepEqual(market.quote(gold), market.quote(gold, friday));
  assert.ok(market.quote(gold).time <= friday);
});
