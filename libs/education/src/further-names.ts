// Offered to applications that are built elsewhere: parts of the page, and the records that they read.
import { Service } from '@angular/core';
import * as z from 'zod/mini';
import { extractCalendarTypeFromLink } from './education-analytics.service';
import { LuckyDrawSchema } from './event-records';

export * from './education-analytics.service';
export * from './education-badge';
export * from './event-records';
export * from './gtm-events';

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

/** Remembers which education product the client is using. */
@Service()
export class EducationAnalyticsHelperService {
  private product: unknown = null;

  getProduct(): unknown {
    return this.product;
  }

  setProduct(product: unknown): void {
    this.product = product;
  }

  clearProduct(): void {
    this.product = null;
  }

  extractCalendarTypeFromLink(link?: string | null): string | null {
    return extractCalendarTypeFromLink(link ?? '');
  }
}
