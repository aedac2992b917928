import type { ChartBar, ChartPort } from '@wv/domains/shared/client-trading/data-access';
import { dispose, init } from 'klinecharts';
import { PERIODS, createCandleLoader } from './candle-loader';
import type { Drawing } from './chart-options';
import { DrawingLayer, startOfSlanted } from './drawing-layer';

const QUARTER = 900_000;
const FIRST = 1000 * QUARTER;
const bars = Array.from({ length: 120 }, (_, at): ChartBar => {
  return { timestamp: FIRST + at * QUARTER, open: 1.1, high: 1.11, low: 1.09, close: 1.1 };
});
/** As a gateway does, it gives so many at a time. */
const feed: ChartPort = {
  history: vi.fn(async (_, __, before) => bars.filter(({ timestamp }) => timestamp < (before ?? Infinity)).slice(-30)),
  live: () => () => undefined,
};

it.each([
  ['loads the candles that a slanted drawing begins with', FIRST + 5 * QUARTER, true, 4],
  ['hides a slanted drawing that begins long before, as its steepness would be a guess', FIRST - 500 * QUARTER, false, 1],
])('%s', async (_, start, isShown, requests) => {
  vi.mocked(feed.history).mockClear();
  const host = document.body.appendChild(document.createElement('div'));
  host.style.cssText = 'inline-size: 200px; block-size: 200px';
  const chart = init(host);
  if (!chart) throw new Error('No chart');
  const drawings: Drawing[] = [
    { name: 'horizontalStraightLine', points: [{ timestamp: start, value: 1.1 }] },
    { name: 'rayLine', points: [start, FIRST + 110 * QUARTER].map((timestamp) => ({ timestamp, value: 1.1 })) },
  ];
  const layer = new DrawingLayer(
    chart,
    () => undefined,
    () => undefined,
  );
  layer.restore(drawings);
  const isLoaded = vi.fn((isWaiting: boolean) => (layer.showPlaced(), !isWaiting));
  chart.setDataLoader(
    createCandleLoader(
      chart,
      () => feed,
      isLoaded,
      (earliest) => startOfSlanted(drawings, earliest),
    ).loader,
  );
  chart.setSymbol({ ticker: 'EURUSD' });
  chart.setPeriod(PERIODS['15']);
  await vi.waitFor(() => expect(isLoaded).toHaveLastReturnedWith(true));
  expect(chart.getOverlays().map(({ name, visible }) => [name, visible])).toEqual([
    ['horizontalStraightLine', true],
    ['rayLine', isShown],
  ]);
  expect(feed.history).toHaveBeenCalledTimes(requests);
  dispose(host);
  host.remove();
});
