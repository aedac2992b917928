import * as z from 'zod/mini';
import { BidAskSchema } from '../records/instruments';
import { watchlist } from '../records/watchlists';

export const WatchlistSymbolSchema = z.object({
  symbolId: z.nullable(z.number()),
  symbol: z.string(),
  previousClose: z.nullable(z.number()),
  dailyLow: z.nullable(z.number()),
  todayOpen: z.nullable(z.number()),
  tickTime: z.nullable(z.string()),
  dailyHigh: z.nullable(z.number()),
  bidAsk: z.nullable(BidAskSchema),
});

export const WatchlistSchema = z.object({ ...watchlist, symbols: z.array(WatchlistSymbolSchema) });
