import { type KLineData, getSupportedIndicators, registerIndicator } from 'klinecharts';
import { ATR, BollingerBands, CCI, EMA, MACD, RSI, SMA, StochasticOscillator } from 'trading-signals';
import type { IndicatorId } from './chart-options';

type Values = Record<string, number | undefined>;

interface Maths {
  /** Takes the next candle, or the last one again. */
  update(bar: KLineData, replace: boolean): Values;
}

interface Study {
  params: number[];
  /** Decimals; those of the price where it is absent. */
  precision?: number;
  lines: readonly string[];
  bars?: string;
  make(params: number[]): Maths;
}

const ofClose = (maths: { update(price: number, replace: boolean): number | null }): Maths => ({
  update: ({ close }, replace) => ({ value: maths.update(close, replace) ?? undefined }),
});
const ofBar = (maths: { update(bar: KLineData, replace: boolean): number | null }): Maths => ({
  update: (bar, replace) => ({ value: maths.update(bar, replace) ?? undefined }),
});

const STUDIES: Record<IndicatorId, Study> = {
  SMA: { params: [50], lines: ['value'], make: ([length = 0]) => ofClose(new SMA(length)) },
  EMA: { params: [20], lines: ['value'], make: ([length = 0]) => ofClose(steady(new EMA(length))) },
  BOLL: {
    params: [20, 2],
    lines: ['upper', 'middle', 'lower'],
    make: ([length = 0, deviations]) => {
      const bands = new BollingerBands(length, deviations);
      return { update: ({ close }, replace) => ({ ...bands.update(close, replace) }) };
    },
  },
  RSI: { params: [14], precision: 2, lines: ['value'], make: ([length = 0]) => ofClose(new RSI(length)) },
  MACD: {
    params: [12, 26, 9],
    lines: ['macd', 'signal'],
    bars: 'histogram',
    make: ([short = 0, long = 0, signal = 0]) => {
      const macd = new MACD(new EMA(short), new EMA(long), new EMA(signal));
      return { update: ({ close }, replace) => ({ ...macd.update(close, replace) }) };
    },
  },
  STOCH: {
    params: [14, 3, 3],
    precision: 2,
    lines: ['stochK', 'stochD'],
    make: ([kPeriod = 0, kSlowingPeriod = 0, dPeriod = 0]) => {
      const stochastic = new StochasticOscillator({ kPeriod, kSlowingPeriod, dPeriod });
      return { update: (bar, replace) => ({ ...stochastic.update(bar, replace) }) };
    },
  },
  ATR: { params: [14], lines: ['value'], make: ([length = 0]) => ofBar(new ATR(length)) },
  CCI: { params: [20], precision: 2, lines: ['value'], make: ([length = 0]) => ofBar(new CCI(length)) },
};

/** An exponential average means nothing before it has seen its whole length. */
const steady = (average: EMA) => ({
  update(price: number, replace: boolean): number | null {
    const value = average.update(price, replace);
    return average.isStable ? value : null;
  },
});

/** The library's own indicators recalculate every candle with each price; these take a single step. */
export function registerStudies(): void {
  if (getSupportedIndicators().includes('STOCH')) return;
  for (const [name, study] of Object.entries(STUDIES)) register(name, study);
}

function register(name: string, { params, precision, lines, bars, make }: Study): void {
  const memory = new WeakMap<object, { first?: KLineData; key: string; maths: Maths }>();
  registerIndicator<Values, number>({
    name,
    calcParams: params,
    ...(precision === undefined ? { series: 'price' as const } : { precision }),
    figures: [
      ...(bars ? [{ key: bars, type: 'bar', baseValue: 0 }] : []),
      ...lines.map((key) => ({ key, title: lines.length > 1 ? '' : ' ', type: 'line' })),
    ],
    calc: (candles, own) => {
      const key = own.calcParams.join();
      const grown = candles.length - own.result.length;
      const old = memory.get(own);
      const isAnew = !old || old.first !== candles[0] || old.key !== key || grown < 0 || grown > 1;
      const maths = isAnew ? make(own.calcParams) : old.maths;
      memory.set(own, { first: candles[0], key, maths });
      if (isAnew) return candles.map((bar) => maths.update(bar, false));
      const last = candles.at(-1);
      if (last) own.result[candles.length - 1] = maths.update(last, !grown);
      return own.result;
    },
  });
}
