import { Injector, Service, effect, inject, untracked } from '@angular/core';
import { BeforeLogOutService } from '@members-area/auth';
import { isPhoneShell } from '@wv/core/util';
import { UserStore } from '@wv/domains/shared/user';
import { injectAuthService } from '@wv/tokens/auth';
import { lastValueFrom } from 'rxjs';
import { LivechatSessionApiService } from './livechat-session-api.service';

/** Keeps a support session open at the gateway while the client has an active trading account. */
@Service()
export class LivechatSessionSharingService {
  private readonly api = inject(LivechatSessionApiService);
  private readonly user = inject(UserStore);
  private readonly isAuthenticated = injectAuthService().isAuthenticated;
  private readonly beforeLogOut = inject(BeforeLogOutService);
  private readonly injector = inject(Injector);
  private isTracking = false;
  private account: number | null = null;
  private isOpen = false;
  private settling?: Promise<void>;

  /** In browsers; the phone shell has support of its own. */
  startTrackingSession(): void {
    if (this.isTracking || isPhoneShell()) return;
    this.isTracking = true;
    effect(
      () => {
        const account = this.user.tradingAccountId();
        untracked(() => void this.follow(account));
      },
      { injector: this.injector },
    );
    // Afterwards the gateway would refuse it.
    this.beforeLogOut.register(() => this.follow(null));
  }

  private follow(account: number | null): Promise<void> {
    // A new session tells support that the account has changed.
    if (account && this.account && account !== this.account) this.isOpen = false;
    this.account = account;
    return (this.settling ??= this.settle().finally(() => (this.settling = undefined)));
  }

  /** Whatever changes while a request is under way is settled after its answer. */
  private async settle(): Promise<void> {
    while (this.isOpen !== !!this.account) {
      if (!this.isAuthenticated()) {
        this.isOpen = false; // it ended with the log-out
        return;
      }
      const { account } = this;
      const request = account ? this.api.startSession() : this.api.stopSession();
      const hasWorked = await lastValueFrom(request).then(
        () => true,
        () => false,
      );
      this.isOpen = !!account && hasWorked;
      // After a failure the next account tries again.
      if (!hasWorked && account === this.account) return;
    }
  }
}
