import { Component, computed, input } from '@angular/core';
import { type WalletTransaction, WalletTransactionKind } from '@members-area/data-access-account-management';
import { DatePipe, MoneyPipe } from '@wv/domains/shared/ui';

/** One of the wallet's transactions, for pages of others. */
@Component({
  selector: 'app-transaction-card',
  imports: [DatePipe, MoneyPipe],
  template: `
    @let amount = transaction().amount;
    <bdi>{{ transaction().details || '-' }}</bdi>
    <span class="num" [class.in]="isIn()">{{
      (isIn() ? 1 : -1) * amount.value | money: amount.currency : undefined : true
    }}</span>
    <small>{{ transaction().tradingAccount?.name }}</small>
    <small class="num">{{ transaction().time | date: 'dd/MM/yyyy HH:mm' }}</small>
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr) auto;
      gap: var(--spacing-xs) var(--spacing-xl);
      padding: var(--spacing-xl);
      border: 1px solid var(--borders-200);
      border-radius: var(--radius-2xl);
      font: 500 var(--type-sm);
    }
    bdi {
      justify-self: start;
      overflow-wrap: anywhere;
    }
    .num {
      justify-self: end;
    }
    span {
      color: var(--price-negative);
      font-weight: 600;
    }
    .in {
      color: var(--price-positive);
    }
    small {
      color: var(--text-500);
      font: 400 var(--type-xs);
    }
  `,
})
export class TransactionCardComponent {
  readonly transaction = input.required<WalletTransaction>();
  protected readonly isIn = computed(() => this.transaction().kind === WalletTransactionKind.DEPOSIT);
}
