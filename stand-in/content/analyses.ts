import type { Instrument } from '../market/instruments.ts';
import type { Market } from '../market/market.ts';
import type { Story } from './news-stories.ts';

const CHARTED = [
  'EURUSD',
  'XAUUSD',
  'US500',
  'GBPUSD',
  'USOIL',
  'BTCUSD',
  'USDJPY',
  'GER40',
  'ETHUSD',
  'AUDUSD',
  'NVDA',
  'US100',
];
const CATEGORIES: Record<string, string> = {
  STOCKS: 'stockMarkets',
  EQUITY_INDICES: 'stockMarkets',
  CRYPTOCURRENCIES: 'cryptocurrencies',
};

/** What an analyst reads from the chart of the day: the levels are the market's own. */
function readChart(market: Market, instrument: Instrument, at: number): Story {
  const { dailyHigh, dailyLow, previousClose } = market.figures(instrument);
  const { bid } = market.quote(instrument);
  const write = (price: number) => market.round(instrument, price).toFixed(instrument.digits);
  const reach = dailyHigh - dailyLow;
  const isUp = bid >= previousClose;
  const [sentiment, side, other] = isUp ? ['bullish', 'above', 'below'] : ['bearish', 'below', 'above'];
  const [near, far] = isUp ? [dailyHigh, dailyHigh + reach] : [dailyLow, dailyLow - reach];
  const turn = isUp ? dailyLow : dailyHigh;
  return {
    category: CATEGORIES[instrument.assetClass] ?? 'technicalAnalysis',
    hoursAgo: 0.8 + at * 2.7,
    instruments: [instrument.name],
    sentiment,
    isTop: false,
    language: 'en',
    title: `${instrument.name}: ${isUp ? 'buyers' : 'sellers'} keep the upper hand ${side} ${write(turn)}`,
    paragraphs: [
      `${instrument.description} trades ${side} yesterday's close of ${write(previousClose)}. The day's range reaches from ${write(dailyLow)} to ${write(dailyHigh)}.`,
      `A move ${side} ${write(near)} would open the way to ${write(far)}. Momentum on the hourly chart points the same way.`,
      `This view no longer holds ${other} ${write(turn)}. A calm market may stay between the two levels for some time.`,
    ],
  };
}

const written: Omit<Story, 'language'>[] = [
  {
    category: 'commentsAndBriefs',
    hoursAgo: 2,
    instruments: ['EURUSD', 'USDJPY', 'XAUUSD'],
    title: 'Morning brief: three things to watch today',
    paragraphs: [
      'Wage figures from the euro area come first. A number well above 3 per cent would support the euro.',
      'In the afternoon the United States publishes factory orders. The market expects a small fall.',
      'In the evening two central bankers speak. After the last meeting every word on the pace of cuts counts.',
    ],
  },
  {
    category: 'previews',
    hoursAgo: 12,
    instruments: ['GBPUSD', 'EURGBP', 'UK100'],
    title: 'Preview: what the growth figures could mean for sterling',
    paragraphs: [
      'Economists expect growth of a tenth of a per cent. The range of forecasts is unusually narrow, so a surprise would move the pound.',
      'A negative figure would bring the next rate cut closer. The first reaction is often the largest.',
    ],
  },
  {
    category: 'specialReports',
    hoursAgo: 70,
    instruments: ['XAUUSD', 'XAGUSD', 'XPTUSD', 'XPDUSD', 'COPPER', 'USDX'],
    title: 'Special report: what moves metals when rates fall',
    paragraphs: [
      'Gold has gained in most periods of falling rates. The largest part of the move often came before the first cut.',
      'Silver and platinum follow industry as much as interest. Their swings are about twice as large.',
      'Copper needs growth. It fell when rates were cut because of a recession, and rose when they were cut in time.',
    ],
  },
  {
    category: 'commentsAndBriefs',
    hoursAgo: 26,
    instruments: ['US500', 'VIX'],
    sentiment: 'neutral',
    title: 'Why calm markets deserve a second look',
    paragraphs: [
      'Expected swings of US shares are near their lowest of the year. That makes protection cheap, and losses more surprising.',
      'Long calm phases often end within days. A stop set in good time costs little.',
    ],
  },
];

/** The posts of the broker's own analysts. */
export const writeAnalyses = (market: Market): Story[] => [
  ...CHARTED.flatMap((name, at) => {
    const instrument = market.instruments.get(name);
    return instrument ? [readChart(market, instrument, at)] : [];
  }),
  ...written.map((post) => ({ ...post, language: 'en' })),
];
