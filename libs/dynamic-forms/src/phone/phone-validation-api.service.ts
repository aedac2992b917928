import { HttpErrorResponse } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway, Logger } from '@wv/core/data-access';
import { type Observable, tap } from 'rxjs';
import * as z from 'zod/mini';

/** Asks the gateway whether it takes a phone number. */
@Service()
export class PhoneValidationApiService {
  private readonly gateway = inject(Gateway);
  private readonly logger = inject(Logger);

  validatePhoneNumber(phone: unknown): Observable<unknown> {
    return this.gateway.post(API.users.phoneValidation, z.unknown(), { body: { phone } }).pipe(
      tap({
        error: (error) => {
          // A refused number is an answer, not a fault.
          if (error instanceof HttpErrorResponse && error.status === 400) return;
          this.logger.error('[ONBOARDING] error in validatePhoneNumber: ', error);
        },
      }),
    );
  }
}
