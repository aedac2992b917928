import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { SchemaValidationError, Gateway } from '@wv/core/data-access';
import { defaultSkipExponentialRetry, exponentialRetry } from '@wv/core/util';
import { type Observable, map } from 'rxjs';
import { type Candle, CandlesSchema } from '../records/candles';
import type { CandleResolution } from './resolutions';

@Service()
export class CandlesApiService {
  private readonly gateway = inject(Gateway);

  /** The two dates as ISO 8601 texts. An answer that cannot be read is not asked for again. */
  getCandles(symbol: string, fromDate: string, toDate: string, frequency: CandleResolution): Observable<Candle[]> {
    const query = { symbol, fromDate, toDate, frequency };
    const shouldRetry = (error: unknown) => !(error instanceof SchemaValidationError) && defaultSkipExponentialRetry(error);
    return this.gateway.get(API.candles.getCandles, CandlesSchema, { query }).pipe(
      exponentialRetry({ shouldRetry }),
      map(({ data }) => data),
    );
  }
}
