import { Component, inject, input, output } from '@angular/core';
import type { WalletTransaction } from '@members-area/data-access-account-management';
import { DialogService } from '@wv/design-system/dialog';
import { TransactionFiltersComponent } from '../wallet/transaction-filters';

/** The dialog of filters as a part of a page: the page hears of it when the client saves them. */
@Component({
  selector: 'app-transaction-filters-form',
  imports: [TransactionFiltersComponent],
  template: '<app-transaction-filters [transactions]="transactions()" />',
  styles: ':host { display: block; padding: var(--spacing-2xl); }',
  providers: [
    {
      provide: DialogService,
      useFactory: () => {
        const { filtersApplied } = inject(TransactionFiltersFormComponent);
        return { close: async () => filtersApplied.emit() };
      },
    },
  ],
})
export class TransactionFiltersFormComponent {
  readonly transactions = input.required<readonly WalletTransaction[]>();
  readonly filtersApplied = output();
}
