import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway, LoadingStateService } from '@wv/core/data-access';
import { extraSchema, textSchema } from '@wv/core/util';
import type { Observable } from 'rxjs';
import * as z from 'zod/mini';

const predictionsSchema = z.object({
  data: z.object({ predictions: z.array(z.object({ place_id: z.string(), description: z.string() })) }),
});
/** Not every place has all of them. */
const part = extraSchema(textSchema);
const detailsSchema = z.object({
  data: z.object({ street_name: part, street_number: part, zip_code: part, city: part }),
});
export type PlacePredictions = z.output<typeof predictionsSchema>;
export type PlaceDetails = z.output<typeof detailsSchema>;

/** Looks up addresses. The headers say what is asked for. */
@Service()
export class PlaceApiService extends LoadingStateService {
  private readonly gateway = inject(Gateway);

  /** A search that is too short or strange is refused with 400. */
  getPlacePredictions(headers: Record<string, string>): Observable<PlacePredictions> {
    const call = { tag: '[ONBOARDING] error in getPlacePredictions:', expected: [400], headers };
    return this.trackLoading(this.gateway.get(API.places.placePredictions, predictionsSchema, call));
  }

  getPlaceDetails(headers: Record<string, string>): Observable<PlaceDetails> {
    const call = { tag: '[ONBOARDING] error in getPlaceDetails:', headers };
    return this.trackLoading(this.gateway.get(API.places.placeDetails, detailsSchema, call));
  }
}
