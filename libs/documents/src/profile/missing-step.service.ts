import { Service, inject } from '@angular/core';
import { SwitchToRealAccountService } from '@wv/account-forms';
import { EligibilityFlagAction } from '@wv/domains/shared/user';
import { ProfileVerificationNavigationService } from './profile-verification-navigation.service';

/** Says what opens a feature that isn't open to the client yet, and leads there if they agree. */
@Service()
export class MissingStepService {
  private readonly accounts = inject(SwitchToRealAccountService);
  private readonly verification = inject(ProfileVerificationNavigationService);

  offer(action: EligibilityFlagAction): Promise<void> {
    return action === EligibilityFlagAction.VerifyAccount
      ? this.verification.askToVerify()
      : this.accounts.openSwitchToRealAccountModal();
  }
}
