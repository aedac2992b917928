import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway, SchemaValidationError } from '@wv/core/data-access';
import { defaultSkipExponentialRetry, exponentialRetry } from '@wv/core/util';
import { type Observable, map } from 'rxjs';
import { type ExtendedProfile, toExtendedProfile } from './extended-profile';
import { ExtendedProfileSchema } from './extended-profile-schema';

@Service()
export class ExtendedProfileApiService {
  private readonly gateway = inject(Gateway);

  fetchExtendedProfile(): Observable<ExtendedProfile> {
    // The same answer would come again.
    const shouldRetry = (error: unknown) => !(error instanceof SchemaValidationError) && defaultSkipExponentialRetry(error);
    return this.gateway
      .get(API.users.clientProfileExtended, ExtendedProfileSchema, { unwrap: true })
      .pipe(exponentialRetry({ shouldRetry }), map(toExtendedProfile));
  }
}
