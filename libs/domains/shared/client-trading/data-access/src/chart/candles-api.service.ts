import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway, RETRIES } from '@wv/core/data-access';
import { type Observable, map } from 'rxjs';
import { type Candle, CandlesSchema } from '../records/candles';
import type { CandleResolution } from './resolutions';

@Service()
export class CandlesApiService {
  private readonly gateway = inject(Gateway);

  /** The two dates as ISO 8601 texts. */
  getCandles(symbol: string, fromDate: string, toDate: string, frequency: CandleResolution): Observable<Candle[]> {
    const query = { symbol, fromDate, toDate, frequency };
    return this.gateway.get(API.candles.getCandles, CandlesSchema, { query, retries: RETRIES }).pipe(map(({ data }) => data));
  }
}
