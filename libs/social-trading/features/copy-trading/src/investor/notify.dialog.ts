import { Component, computed, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslocoPipe } from '@jsverse/transloco';
import { Events, injectDispatch } from '@ngrx/signals/events';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';
import { DialogIds, StModalService, ToasterNotificationService } from '@wv/social-trading/core/shell';
import { SellingCardComponent, SidebarWrapperComponent } from '@wv/social-trading/ui/pieces';
import type { WaitingRole } from './social-trading-email.service';
import { SocialTradingNotifyEffects, notifyEvents } from './social-trading-notify.effects';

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

  private readonly modals = inject(StModalService);
  private readonly toasts = inject(ToasterNotificationService);
  private readonly send = injectDispatch(notifyEvents);
  protected readonly id = DialogIds.NOTIFY_DIALOG;
  protected readonly isInvestor = signal(true);
  protected readonly isSending = signal(false);
  private readonly isAdded = signal(false);
  protected readonly view = computed((): View => {
    if (this.isAdded()) return 'added';
    return this.isSubscribedToSocialTradingNotification() ? 'waiting' : 'choice';
  });
  protected readonly investorPoints = points('investor');
  protected readonly managerPoints = points('manager');

  constructor() {
    inject(SocialTradingNotifyEffects);
    inject(Events)
      .on(notifyEvents.notifySuccess, notifyEvents.notifyFailure)
      .pipe(takeUntilDestroyed())
      .subscribe(({ type }) => {
        const isAdded = type === notifyEvents.notifySuccess.type;
        this.isSending.set(false);
        this.isAdded.set(isAdded);
        if (!isAdded) this.toasts.openErrorToaster('waiting_failed');
      });
  }

  toggle(isInvestor: boolean): void {
    this.isInvestor.set(isInvestor);
  }

  executeAction(): void {
    this.join(this.isInvestor() ? 'investor' : 'manager');
  }

  becomeManager(): void {
    this.join('manager');
  }

  close(): void {
    void this.modals.close(DialogIds.NOTIFY_DIALOG);
  }

  private join(role: WaitingRole): void {
    if (this.isSending()) return;
    this.isSending.set(true);
    this.send.notify({ role });
  }
}
