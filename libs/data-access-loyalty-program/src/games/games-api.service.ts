import { HttpErrorResponse } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway } from '@wv/core/data-access';
import { type Observable, catchError, of } from 'rxjs';
import * as z from 'zod/mini';

const gamesSchema = z.object({
  /** `cost` in coins for one go. */
  games: z._default(z.array(z.object({ cost: z.number(), type: z.string() })), []),
  /** The `options` are the account types that may play. */
  eligibility: z._default(z.array(z.object({ accountType: z.object({ action: z.string(), options: z.array(z.string()) }) })), []),
});
export type Games = z.output<typeof gamesSchema>;

const GamesResponseSchema = z.object({ data: gamesSchema }).check(z.describe('GamesResponseSchema'));

/** The games that clients can play for coins. */
@Service()
export class GamesApiService {
  private readonly gateway = inject(Gateway);

  getGames(brandName: string, country: string): Observable<{ data: Games }> {
    return this.gateway
      .get(API.loyalty.bonusProvider.games, GamesResponseSchema, {
        tag: '[Loyalty][Loyalty Program] Failed to fetch games',
        headers: { 'vz-brand-name': brandName, 'vz-country-code': country },
      })
      .pipe(
        catchError((error) => {
          // The gateway may tell about the games even with an error status.
          const answer = GamesResponseSchema.safeParse(error instanceof HttpErrorResponse && error.error);
          if (!answer.success) throw error;
          return of(answer.data);
        }),
      );
  }
}
