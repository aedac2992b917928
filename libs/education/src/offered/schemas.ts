import * as z from 'zod/mini';
import { LuckyDrawSchema } from '../event-records';

export const BadgeSchema = z.object({
  label: z.string(),
  styleClass: z.enum([
    'wv-webinars-badge-warning',
    'wv-webinars-badge-danger',
    'wv-webinars-badge-info',
    'wv-webinars-badge-success',
  ]),
});

export const PrizeSchema = z.object({ prizeNumber: z.optional(z.string()), prizeName: z.string() });
export const NormalizedLuckyDrawSchema = z.extend(LuckyDrawSchema, { luckyDrawPrizes: z.nullable(z.array(PrizeSchema)) });
