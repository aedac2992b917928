import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway } from '@wv/core/data-access';
import * as z from 'zod/mini';

/** What one currency is worth in another. */
@Service()
export class ConversionRatesApiService {
  private readonly gateway = inject(Gateway);

  getConversionRates(fromAsset: string, toAsset: string) {
    return this.gateway.get(API.financials.conversionRates, z.object({ conversionRate: z.number() }), {
      tag: '[ACM] Failed to fetch conversion rates',
      query: { fromAsset, toAsset },
      unwrap: true,
    });
  }
}
