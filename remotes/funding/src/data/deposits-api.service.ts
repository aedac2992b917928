import { Service, inject } from '@angular/core';
import { Gateway } from '@wv/core/data-access';
import { type Observable, map } from 'rxjs';
import * as z from 'zod/mini';
import { PRODUCTS } from './payment-kinds';
import { type Payment, paymentSchema } from './payment-records';

/** A deposit that is unknown here may still arrive, so that is an answer rather than a fault. */
const expected = [404];

/** What is said of a single deposit, for when the account's history can't be read. */
@Service()
export class DepositsApiService {
  private readonly gateway = inject(Gateway);

  getDepositStatus(account: number, reference: string): Observable<Payment> {
    const call = { tag: '[FUNDING] looking for a deposit', unwrap: true, account, params: { account, reference }, expected };
    return this.gateway.get(`${PRODUCTS.deposit}/status/:account/:reference`, paymentSchema, call);
  }

  /** In the gateway's own words. */
  getDepositStatusMessage(account: number, method: string, code: string, reference: string): Observable<string> {
    const params = { method, code, reference };
    const call = { tag: '[FUNDING] asking about a deposit', unwrap: true, account, params, expected };
    return this.gateway
      .get(`${PRODUCTS.deposit}/:method/:code/:reference`, z.object({ message: z.string() }), call)
      .pipe(map(({ message }) => message));
  }
}
