import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway } from '@wv/core/data-access';
import { schemaWithFallback } from '@wv/core/util';
import * as z from 'zod/mini';

const ratesSchema = z
  .object({
    conversionRate: z.number(),
    /** Of the instruments that it comes from. Only applications that are built elsewhere read them. */
    prices: schemaWithFallback(z.array(z.object({ ask: z.number(), bid: z.number(), date: z.string(), symbol: z.string() })), []),
  })
  .check(z.describe('ConversionRatesResponseSchema'));

/** What one currency is worth in another. */
@Service()
export class ConversionRatesApiService {
  private readonly gateway = inject(Gateway);

  getConversionRates(fromAsset: string, toAsset: string) {
    return this.gateway.get(API.financials.conversionRates, ratesSchema, {
      tag: '[ACM] Failed to fetch conversion rates',
      query: { fromAsset, toAsset },
      unwrap: true,
    });
  }
}
