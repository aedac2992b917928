import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway } from '@wv/core/data-access';
import type { Observable } from 'rxjs';
import * as z from 'zod/mini';

/** Tells the gateway that the client works with the active account. */
@Service()
export class TradingUsageApiService {
  private readonly gateway = inject(Gateway);

  updateCurrentAccount(): Observable<unknown> {
    const body = { lastAuthenticated: new Date().toISOString() };
    return this.gateway.post(API.users.tradingAccounts, z.unknown(), { body });
  }
}
