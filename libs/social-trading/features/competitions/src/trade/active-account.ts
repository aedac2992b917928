import { type Signal, computed, inject } from '@angular/core';
import { UserStore } from '@wv/domains/shared/user';
import type { SocialCompetition } from '@wv/social-trading/core/competitions';

/** Whether a competition's account is the one in use: only then may there be anything that sends an order. */
export function isAccountActive(competition: () => SocialCompetition | undefined): Signal<boolean> {
  const { heldAccount, tradingAccountId } = inject(UserStore);
  return computed(() => {
    const account = competition()?._additional?.login;
    return !!account && account === heldAccount() && account === tradingAccountId();
  });
}
