import { Service, computed, inject } from '@angular/core';
import { HostFeatureFlag, environment } from '@wv/core/config';
import { FeatureFlagsService } from '@wv/domains/shared/data-access';
import { EligibilityFlag, EligibilityStore, UserStore } from '@wv/domains/shared/user';

/** Whether the client may invite friends now. */
@Service()
export class ReferAFriendEligibilityService {
  private readonly eligibility = inject(EligibilityStore);
  private readonly user = inject(UserStore);
  private readonly isOpenOnDemo = inject(FeatureFlagsService).isEnabled(
    HostFeatureFlag.EnableRaFDemoAccounts,
    environment.featureFlags.enableRaFDemoAccounts,
  );

  readonly isEligibleForRaF = computed(() => {
    if (!this.eligibility.isEligibleFor(EligibilityFlag.ReferAFriend)) return false;
    return this.isOpenOnDemo() ? this.user.hasRealAccounts() : !!this.user.currentAccountReal();
  });
}
