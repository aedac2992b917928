import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway, RETRIES } from '@wv/core/data-access';
import { type Observable, map } from 'rxjs';
import { type ExtendedProfile, toExtendedProfile } from './extended-profile';
import { ExtendedProfileSchema } from './extended-profile-schema';

@Service()
export class ExtendedProfileApiService {
  private readonly gateway = inject(Gateway);

  fetchExtendedProfile(): Observable<ExtendedProfile> {
    const call = { unwrap: true, retries: RETRIES };
    return this.gateway.get(API.users.clientProfileExtended, ExtendedProfileSchema, call).pipe(map(toExtendedProfile));
  }
}
