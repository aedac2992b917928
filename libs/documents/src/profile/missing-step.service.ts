import { Service, inject } from '@angular/core';
import { SwitchToReal } from '@wv/account-forms';
import { RegistrationStatus } from '@wv/domains/shared/config';
import { whenCurrent } from '@wv/domains/shared/data-access';
import { EligibilityFlagAction, UserStore, ValidationStatus } from '@wv/domains/shared/user';
import { ProfileVerificationNavigationService } from './profile-verification-navigation.service';

/** Says what opens a feature that isn't open to the client yet, and leads there if they agree. */
@Service()
export class MissingStepService {
  private readonly accounts = inject(SwitchToReal);
  private readonly user = inject(UserStore);
  private readonly verification = inject(ProfileVerificationNavigationService);

  async offer(action: EligibilityFlagAction): Promise<void> {
    await whenCurrent(this.user.loadStream());
    return action === EligibilityFlagAction.VerifyAccount || !this.canOpenAccount()
      ? this.verification.askToVerify()
      : this.accounts.openSwitchToRealAccountModal();
  }

  /** Clients who were turned down, or haven't completed their profile, would only be refused a real account. */
  private canOpenAccount(): boolean {
    const isRejected = this.user.validationState()?.status === ValidationStatus.Rejected;
    const isComplete = this.user.registrationStatus() === RegistrationStatus.Completed;
    return this.user.hasRealMoneyAccount() || (isComplete && !isRejected);
  }
}
