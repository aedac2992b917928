import { HttpErrorResponse } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway, LoadingStateService, Logger } from '@wv/core/data-access';
import { type Observable, defer, finalize, tap } from 'rxjs';
import * as z from 'zod/mini';

const predictionsSchema = z.object({
  data: z.object({ predictions: z.array(z.object({ place_id: z.string(), description: z.string() })) }),
});
const detailsSchema = z.object({
  data: z.object({
    street_name: z.string(),
    street_number: z.string(),
    zip_code: z.string(),
    city: z.string(),
  }),
});
export type PlacePredictions = z.output<typeof predictionsSchema>;
export type PlaceDetails = z.output<typeof detailsSchema>;

/** Looks up addresses. What is asked for stands in the headers. */
@Service()
export class PlaceApiService extends LoadingStateService {
  private readonly gateway = inject(Gateway);
  private readonly logger = inject(Logger);

  /** A search that is too short or strange is refused with 400: nothing to log. */
  getPlacePredictions(headers: Record<string, string>): Observable<PlacePredictions> {
    const isExpected = (error: unknown) => error instanceof HttpErrorResponse && error.status === 400;
    return this.track(this.gateway.get(API.places.placePredictions, predictionsSchema, { headers }), (error) => {
      if (!isExpected(error)) this.logger.error('[ONBOARDING] error in getPlacePredictions:', error);
    });
  }

  getPlaceDetails(headers: Record<string, string>): Observable<PlaceDetails> {
    return this.track(this.gateway.get(API.places.placeDetails, detailsSchema, { headers }), (error) =>
      this.logger.error('[ONBOARDING] error in getPlaceDetails:', error),
    );
  }

  private track<Answer>(request: Observable<Answer>, log: (error: unknown) => void): Observable<Answer> {
    return defer(() => {
      this.setIsLoading(true);
      return request;
    }).pipe(
      tap({ error: log }),
      finalize(() => this.setIsLoading(false)),
    );
  }
}
