import type { ChartResolution } from '@wv/domains/shared/client-trading/data-access';

/** The lengths of a candle that the chart offers, as traders write them. */
export const RESOLUTIONS = [
  { id: '1', name: '1m' },
  { id: '5', name: '5m' },
  { id: '15', name: '15m' },
  { id: '60', name: '1h' },
  { id: '240', name: '4h' },
  { id: '1D', name: '1D' },
  { id: '1W', name: '1W' },
] as const satisfies { id: ChartResolution; name: string }[];

export const LOOKS = [
  { id: 'candles', text: 'chart_candles' },
  { id: 'bars', text: 'chart_bars' },
  { id: 'line', text: 'chart_line' },
] as const;
export type ChartLook = (typeof LOOKS)[number]['id'];

/** `isOnPrice`: drawn over the candles, else below them in a pane of its own. */
export const INDICATORS = [
  { id: 'SMA', text: 'indicator_SMA', isOnPrice: true },
  { id: 'EMA', text: 'indicator_EMA', isOnPrice: true },
  { id: 'BOLL', text: 'indicator_BOLL', isOnPrice: true },
  { id: 'RSI', text: 'indicator_RSI', isOnPrice: false },
  { id: 'MACD', text: 'indicator_MACD', isOnPrice: false },
  { id: 'STOCH', text: 'indicator_STOCH', isOnPrice: false },
  { id: 'ATR', text: 'indicator_ATR', isOnPrice: false },
  { id: 'CCI', text: 'indicator_CCI', isOnPrice: false },
] as const;
export type IndicatorId = (typeof INDICATORS)[number]['id'];

export const isOnPrice = (indicator: IndicatorId): boolean =>
  INDICATORS.some(({ id, isOnPrice }) => id === indicator && isOnPrice);

/** With more of them, there would be no room for the candles. */
export const MOST_PANES = 3;

export const DRAWING_TOOLS = [
  { id: 'segment', text: 'drawing_segment' },
  { id: 'rayLine', text: 'drawing_ray' },
  { id: 'horizontalStraightLine', text: 'drawing_level' },
  { id: 'priceChannelLine', text: 'drawing_channel' },
  { id: 'fibonacciLine', text: 'drawing_fibonacci' },
] as const;
export type DrawingTool = (typeof DRAWING_TOOLS)[number]['id'];

/** What a client has drawn on a chart, by moments and prices. */
export interface Drawing {
  name: string;
  points: { timestamp?: number; value?: number }[];
}
