import { Injector, Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { AuthStore, UserActivityService } from '@members-area/auth';
import { PATHS, environment, settings } from '@wv/core/config';
import { isPhoneShell } from '@wv/core/util';
import type { BrandBuild } from '@wv/domains/shared/config';
import { BrandConfigService, FeatureFlagsService } from '@wv/domains/shared/data-access';
import { DEFAULT_TRADING_ACCOUNT_ID, UserStore } from '@wv/domains/shared/user';

/** Brings the application from an open page to a client who sees their own figures, and back at log-out. */
@Service()
export class StartUpService {
  private readonly router = inject(Router);
  private readonly injector = inject(Injector);
  private readonly brand = inject(BrandConfigService);
  private readonly flags = inject(FeatureFlagsService);
  private prepared?: Promise<unknown>;

  constructor() {
    const [auth, activity] = [inject(AuthStore), inject(UserActivityService)];
    auth.logout$.subscribe(() => this.router.navigateByUrl(`/${PATHS.login}`, { replaceUrl: true }));
    if (!isPhoneShell()) {
      activity.recordUserActivity();
      activity.inactivityLogout$.subscribe(() => auth.isAuthenticated() && auth.logout());
    }
  }

  /** Answers whether the client's record is there. */
  async loadClient(): Promise<boolean> {
    await (this.prepared ??= this.prepare());
    // Not before: its way of following other tabs hangs on a flag.
    const user = this.injector.get(UserStore);
    try {
      await user.waitForLoad();
    } catch {
      return false; // logged where it arose
    }
    if (!user.isLoaded()) return false;
    if (!user.tradingAccountId()) this.chooseAccount(user);
    user.enforceValidTradingAccountId();
    return true;
  }

  private prepare(): Promise<unknown> {
    const { enableLaunchDarkly } = environment.featureFlags;
    return Promise.all([
      this.brand.init(settings.brandBuild as BrandBuild),
      this.flags.init(environment.launchDarklyClientSideId, enableLaunchDarkly || environment.enableAppInfoModal),
    ]);
  }

  /** The account that was in use last, else the first. */
  private chooseAccount(user: UserStore): void {
    const accounts = user.nonCopyTradingAccounts();
    const last = Number(localStorage.getItem(DEFAULT_TRADING_ACCOUNT_ID));
    const account = accounts.find(({ tradingAccountId }) => tradingAccountId === last) ?? accounts[0];
    if (account) user.setActiveAccount(account.tradingAccountId);
  }
}
