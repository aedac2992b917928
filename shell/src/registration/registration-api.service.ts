import { Service, inject } from '@angular/core';
import { EmailLoginResponseSchema } from '@members-area/auth';
import { API } from '@wv/core/config';
import { Gateway } from '@wv/core/data-access';
import { AttributionContext, mapCookiesToAttribution } from '@wv/domains/shared/analytics';
import { type FormAnswers, formDescriptionSchema } from '@wv/dynamic-forms';
import * as z from 'zod/mini';

/** The way from a visitor to a client. */
@Service()
export class RegistrationApiService {
  private readonly gateway = inject(Gateway);

  getForm() {
    return this.gateway.get(API.registration.getForm, formDescriptionSchema, {
      tag: '[ONBOARDING] loading the registration form',
      headers: mapCookiesToAttribution(AttributionContext.Registration),
    });
  }

  register(answers: FormAnswers) {
    return this.gateway.post(API.registration.submitForm, z.unknown(), {
      tag: '[ONBOARDING] registering',
      headers: mapCookiesToAttribution(AttributionContext.RegistrationSubmit),
      body: answers,
    });
  }

  /** With the token of the link that the client got by e-mail. Lets the client in. */
  confirmAddress(token: string) {
    return this.gateway.post(API.registration.emailVerify, EmailLoginResponseSchema, {
      tag: '[ONBOARDING] confirming an address',
      params: { token },
      body: {},
    });
  }
}
