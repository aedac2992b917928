import { Component, computed, inject, input, signal } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import { SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { ClientHereStore } from '@wv/social-trading/core/client';
import { SellingCardComponent, SidebarWrapperComponent } from '@wv/social-trading/ui/pieces';
import { injectWhileSameClient } from '@wv/tokens/auth';
import { lastValueFrom } from 'rxjs';
import { SocialTradingEmailService, type WaitingRole } from './social-trading-email.service';

type View = 'choice' | 'added' | 'waiting';

const points = (role: WaitingRole) => [1, 2, 3, 4].map((number) => `common.${role}SellingPoint${number}`);

/** The waiting list, for clients to whom copy trading isn't open yet. */
@Component({
  selector: 'st-notify-dialog',
  imports: [ButtonComponent, IconComponent, SellingCardComponent, SidebarWrapperComponent, TranslocoPipe],
  templateUrl: './notify.dialog.html',
  styleUrl: './notify.dialog.css',
})
export class NotifyDialog {
  readonly isSubscribedToSocialTradingNotification = input(false);

  private readonly panel = inject(SidebarService);
  private readonly toasts = inject(NotificationController);
  private readonly emails = inject(SocialTradingEmailService);
  private readonly client = inject(ClientHereStore);
  private readonly whileSameClient = injectWhileSameClient();
  protected readonly isInvestor = signal(true);
  protected readonly isSending = signal(false);
  private readonly isAdded = signal(false);
  protected readonly view = computed((): View => {
    if (this.isAdded()) return 'added';
    return this.isSubscribedToSocialTradingNotification() ? 'waiting' : 'choice';
  });
  protected readonly investorPoints = points('investor');
  protected readonly managerPoints = points('manager');

  toggle(isInvestor: boolean): void {
    this.isInvestor.set(isInvestor);
  }

  executeAction(): void {
    void this.join(this.isInvestor() ? 'investor' : 'manager');
  }

  becomeManager(): void {
    void this.join('manager');
  }

  close(): void {
    void this.panel.close();
  }

  private async join(role: WaitingRole): Promise<void> {
    if (this.isSending()) return;
    this.isSending.set(true);
    try {
      await lastValueFrom(this.emails.notifyAboutSocialTrading(role).pipe(this.whileSameClient()));
      this.isAdded.set(true);
      this.client.reload(); // their record says from now on that they wait
    } catch {
      this.toasts.warning({ text: 'waiting_failed' });
    } finally {
      this.isSending.set(false);
    }
  }
}
