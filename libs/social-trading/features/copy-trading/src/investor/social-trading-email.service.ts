import { Service } from '@angular/core';
import { injectSocialGateway } from '@wv/social-trading/core/gateway';
import type { Observable } from 'rxjs';
import * as z from 'zod/mini';

export type WaitingRole = 'investor' | 'manager';

/** Notes who wants an e-mail as soon as copy trading opens for them. */
@Service()
export class SocialTradingEmailService {
  private readonly gateway = injectSocialGateway();

  /** Done when the gateway has accepted it. */
  notifyAboutSocialTrading(role: WaitingRole = 'investor'): Observable<unknown> {
    return this.gateway.post('userWaitingList', z.unknown(), { body: { role } });
  }
}
