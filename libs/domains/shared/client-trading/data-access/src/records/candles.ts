import { fast } from '@wv/domains/shared/client-trading/util';
import * as z from 'zod/mini';

export const CandleSchema = z.object({
  openPrice: z.number(),
  closePrice: z.number(),
  highPrice: z.number(),
  lowPrice: z.number(),
  timestamp: z.string(),
});
export type Candle = z.output<typeof CandleSchema>;
export const CandlesSchema = fast(z.object({ data: z.array(CandleSchema) }));
