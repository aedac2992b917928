import { Service, inject } from '@angular/core';
import { SchemaValidatorService } from '@wv/core/data-access';
import * as z from 'zod/mini';
import { type ExtendedProfile, toExtendedProfile } from '../extended-profile/extended-profile';
import { ExtendedProfileSchema } from '../extended-profile/extended-profile-schema';

/** For callers that have asked the gateway themselves. */
@Service()
export class ExtendedProfileMapper {
  private readonly validator = inject(SchemaValidatorService);

  /** @param response The whole answer, with its envelope. */
  fromResponse(response: unknown): ExtendedProfile {
    return toExtendedProfile(this.validator.validate(z.object({ data: ExtendedProfileSchema }), response).data);
  }
}
