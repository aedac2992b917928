import { Component, booleanAttribute, input, output } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import type { WalletSummary } from '@members-area/data-access-account-management';
import { atMost } from '@qk/trading-math';
import { ButtonComponent } from '@wv/design-system/button';
import { SkeletonComponent } from '@wv/design-system/skeleton';
import { MoneyPipe } from '@wv/domains/shared/ui';

/** What the wallet holds, for pages of others. */
@Component({
  selector: 'app-my-wallet-balance',
  imports: [ButtonComponent, MoneyPipe, SkeletonComponent, TranslocoPipe],
  template: `
    <section>
      <span>{{ 'myWallet_totalBalance' | transloco }}</span>
      @if (isLoading()) {
        <wv-ion-skeleton />
      } @else if (totalBalance(); as balance) {
        <strong class="num">{{ atMost(balance.amount, balance.currency) | money: balance.currency || 'USD' }}</strong>
        @if (balance.amount > 0) {
          <button wvIonButton type="button" size="32" [disabled]="!hasTradingAccounts()" (click)="makeTransfer.emit()">
            {{ 'myWallet_transfer' | transloco }}
          </button>
        }
      } @else {
        <strong>–</strong>
      }
    </section>
  `,
  styleUrl: '../wallet/my-wallet.page.css',
})
export class MyWalletBalanceComponent {
  /** Nothing while it is unknown. */
  readonly totalBalance = input<WalletSummary['totalBalance']>();
  /** Without one, nothing can be transferred. */
  readonly hasTradingAccounts = input(false, { transform: booleanAttribute });
  readonly isLoading = input(false, { transform: booleanAttribute });
  readonly makeTransfer = output();

  protected readonly atMost = atMost;
}
