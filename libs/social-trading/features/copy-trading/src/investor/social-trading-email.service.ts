import { Service } from '@angular/core';
import { BaseApiService } from '@wv/social-trading/core/gateway';
import type { Observable } from 'rxjs';

export type WaitingRole = 'investor' | 'manager';

/** Notes who wants an e-mail as soon as copy trading opens for them. */
@Service()
export class SocialTradingEmailService extends BaseApiService {
  /** Done when the gateway has accepted it. */
  notifyAboutSocialTrading(role: WaitingRole = 'investor'): Observable<unknown> {
    return this.create({ role }, null, this.apiConfigFlat.userWaitingList);
  }
}
