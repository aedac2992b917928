import { Service, inject } from '@angular/core';
import { EmailLoginResponseSchema } from '@members-area/auth';
import { API } from '@wv/core/config';
import { Gateway } from '@wv/core/data-access';
import { AttributionContext, injectRegistrationHeaders } from '@wv/domains/shared/analytics';
import { type FormAnswers, formDescriptionSchema } from '@wv/dynamic-forms';
import { switchMap } from 'rxjs';
import * as z from 'zod/mini';

/** The way from a visitor to a client. */
@Service()
export class RegistrationApiService {
  private readonly gateway = inject(Gateway);
  private readonly attribution = injectRegistrationHeaders();

  getForm() {
    const tag = '[ONBOARDING] loading the registration form';
    return this.attribution(AttributionContext.Registration).pipe(
      switchMap((headers) => this.gateway.get(API.registration.getForm, formDescriptionSchema, { tag, headers })),
    );
  }

  register(answers: FormAnswers) {
    const call = { tag: '[ONBOARDING] registering', body: answers };
    return this.attribution(AttributionContext.RegistrationSubmit).pipe(
      switchMap((headers) => this.gateway.post(API.registration.submitForm, z.unknown(), { ...call, headers })),
    );
  }

  /** With the token of the link that the client got by e-mail. Lets the client in, unless somebody else is and stays. */
  confirmAddress(token: string, isOccupied: boolean) {
    return this.gateway.post(API.registration.emailVerify, EmailLoginResponseSchema, {
      tag: '[ONBOARDING] confirming an address',
      params: { token },
      body: {},
      credentials: isOccupied ? 'omit' : undefined,
    });
  }
}
