import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway } from '@wv/core/data-access';
import type { Observable } from 'rxjs';
import * as z from 'zod/mini';

/** Asks the gateway whether it takes a phone number. */
@Service()
export class PhoneValidationApiService {
  private readonly gateway = inject(Gateway);

  /** A number that it doesn't take is refused with 400. */
  validatePhoneNumber(phone: unknown): Observable<unknown> {
    const call = { tag: '[ONBOARDING] error in validatePhoneNumber: ', expected: [400], body: { phone } };
    return this.gateway.post(API.users.phoneValidation, z.unknown(), call);
  }
}
