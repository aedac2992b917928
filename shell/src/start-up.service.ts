import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { AuthStore } from '@members-area/auth';
import { PATHS } from '@wv/core/config';
import { DEFAULT_TRADING_ACCOUNT_ID, UserStore } from '@wv/domains/shared/user';

/** Brings the application from an open page to a client who sees their own figures, and back at log-out. */
@Service()
export class StartUpService {
  private readonly auth = inject(AuthStore);
  private readonly user = inject(UserStore);
  private readonly router = inject(Router);

  constructor() {
    this.auth.logout$.subscribe(() => this.router.navigateByUrl(`/${PATHS.login}`, { replaceUrl: true }));
  }

  /** Answers whether the client's record is there. */
  async loadClient(): Promise<boolean> {
    try {
      await this.user.waitForLoad();
    } catch {
      return false; // logged where it arose
    }
    if (!this.user.isLoaded()) return false;
    if (!this.user.tradingAccountId()) this.chooseAccount();
    this.user.enforceValidTradingAccountId();
    return true;
  }

  /** The account that was in use last, else the first. */
  private chooseAccount(): void {
    const accounts = this.user.nonCopyTradingAccounts();
    const last = Number(localStorage.getItem(DEFAULT_TRADING_ACCOUNT_ID));
    const account = accounts.find(({ tradingAccountId }) => tradingAccountId === last) ?? accounts[0];
    if (account) this.user.setActiveAccount(account.tradingAccountId);
  }
}
