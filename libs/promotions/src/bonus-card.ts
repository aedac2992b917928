import { Component, computed, effect, inject, signal } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { formatMoney } from '@wv/domains/shared/ui';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import { EligibilityFlag, EligibilityStore } from '@wv/domains/shared/user';
import { BonusOfferStore } from './bonus-offer.store';

/** The bonus that needs no deposit, for clients who may have it or have just got it. */
@Component({
  selector: 'app-bonus-card',
  imports: [ButtonComponent, TranslocoPipe],
  template: `
    @if (bonus.isEligible() || bonus.isClaimed()) {
      <section class="card">
        <div>
          <h2>{{ 'offers_bonus' | transloco }}</h2>
          <p>{{ (bonus.isClaimed() ? 'offers_bonusClaimed' : 'offers_bonusText') | transloco: { amount: amount() } }}</p>
        </div>
        @if (!bonus.isClaimed()) {
          <button wvIonButton type="button" size="48" [loading]="isClaiming()" (click)="claim()">
            {{ 'offers_claim' | transloco: { amount: amount() } }}
          </button>
        }
      </section>
    }
  `,
  styleUrl: './card.css',
})
export class BonusCardComponent {
  protected readonly bonus = inject(BonusOfferStore);
  private readonly notifications = inject(NotificationController);
  protected readonly isClaiming = signal(false);
  /** Without decimals that say nothing. */
  protected readonly amount = computed(() => {
    const amount = this.bonus.amount();
    return formatMoney(amount, this.bonus.currency(), 'short');
  });

  constructor() {
    const { isEligibleFor } = inject(EligibilityStore);
    const isOpen = computed(() => isEligibleFor(EligibilityFlag.Bonus));
    effect(() => {
      if (isOpen()) this.bonus.load();
    });
  }

  protected async claim(): Promise<void> {
    this.isClaiming.set(true);
    const end = await this.bonus.claimNoDepositBonus();
    this.isClaiming.set(false);
    if (end === 'done') this.notifications.success({ text: 'offers_bonusOnItsWay' });
    else if (end === 'failed') this.notifications.genericError();
  }
}
