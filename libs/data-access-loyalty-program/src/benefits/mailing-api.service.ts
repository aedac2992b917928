import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway } from '@wv/core/data-access';
import * as z from 'zod/mini';

/** What the broker's staff is asked for by e-mail. */
export interface BenefitRequest {
  rewardName: string;
  /** Of the e-mail. */
  templateName: string;
  templateVersion: string;
}

@Service()
export class MailingApiService {
  private readonly gateway = inject(Gateway);

  /** @param request Its `amount` is in coins: 0 for what comes with a tier. */
  sendMail(request: BenefitRequest & { amount: number }) {
    return this.gateway.post(API.loyalty.loyaltyProgram.sendEmail, z.unknown(), {
      tag: `[Loyalty][Loyalty Program] Failed to send ${request.rewardName} benefit mail`,
      body: request,
    });
  }
}
