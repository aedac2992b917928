import * as z from 'zod/mini';
import { SymbolSchema } from '../records/instruments';
import { MarginFactorsResponseSchema } from './margin-factors';
import { WatchlistSchema } from './watchlist-schemas';

export const ChartSettingsSchema = z.object({
  created: z.nullable(z.string()),
  updated: z.nullable(z.string()),
  data: z.record(z.string(), z.unknown()),
});

export const SymbolInfoSchema = z.record(z.string(), SymbolSchema);

export const SymbolsResponseSchema = z.object({ data: z.object({ symbolInfo: SymbolInfoSchema }) });

export const FutureMarginResponseSchema = z.object({ data: z.object({ marginFactors: MarginFactorsResponseSchema }) });

export const WatchlistsDataSchema = z.object({ data: z.array(WatchlistSchema).check(z.minLength(1)) });
