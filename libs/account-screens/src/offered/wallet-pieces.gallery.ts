import { Component } from '@angular/core';
import type { WalletTransaction } from '@members-area/data-access-account-management';
import { PageableFormHeaderComponent } from '@wv/account-forms';
import { MyWalletBalanceComponent } from './my-wallet-balance';
import { TransactionFiltersFormComponent } from './transaction-filters-form';
import { TransactionListComponent } from './transaction-list';

@Component({
  selector: 'app-wallet-pieces-gallery',
  imports: [MyWalletBalanceComponent, PageableFormHeaderComponent, TransactionFiltersFormComponent, TransactionListComponent],
  template: `
    <app-pageable-form-header [activeSection]="1" />
    <div class="grid">
      <app-my-wallet-balance hasTradingAccounts [totalBalance]="{ amount: 1250.5, currency: 'EUR' }" />
      <app-my-wallet-balance [totalBalance]="{ amount: 0, currency: 'EUR' }" />
      <app-my-wallet-balance isLoading />
      <app-my-wallet-balance />
    </div>
    <div class="grid">
      <app-transaction-list [transactions]="transactions" />
      <app-transaction-list [transactions]="[]" />
      <app-transaction-list isLoading [transactions]="[]" />
      <app-transaction-list hasError [transactions]="[]" />
    </div>
    <app-transaction-filters-form [transactions]="transactions" />
  `,
})
export default class WalletPiecesGallery {
  protected readonly transactions: readonly WalletTransaction[] = [
    {
      details: 'Reward for a friend',
      time: '2026-01-05T10:00:00Z',
      amount: { value: 25.5, currency: 'EUR' },
      type: 'RAF',
      kind: 'DEPOSIT',
    },
    {
      details: '',
      time: '2026-01-06T10:00:00Z',
      amount: { value: 10, currency: 'EUR' },
      type: 'WITHDRAWAL',
      kind: 'WITHDRAWAL',
      tradingAccount: { id: 501, name: 'Main - 501 (EUR)', currency: 'EUR' },
    },
  ];
}
