import { Component, booleanAttribute, computed, input, output } from '@angular/core';
import type { WalletTransaction } from '@members-area/data-access-account-management';
import { ListStateComponent } from '@wv/domains/shared/ui';
import { TransactionCardComponent } from './transaction-card';

/** The wallet's transactions, or why there are none. */
@Component({
  selector: 'app-transaction-list',
  imports: [ListStateComponent, TransactionCardComponent],
  template: `
    @for (transaction of isLoading() ? [] : transactions(); track $index) {
      <app-transaction-card [transaction]="transaction" />
    } @empty {
      <wv-list-state empty="myWallet_noRecordsFound" [phase]="phase()" (refresh)="refresh.emit()" />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--spacing-lg);
    }
  `,
})
export class TransactionListComponent {
  readonly transactions = input.required<readonly WalletTransaction[]>();
  readonly isLoading = input(false, { transform: booleanAttribute });
  readonly hasError = input(false, { transform: booleanAttribute });
  /** The client asks for another try. */
  readonly refresh = output();
  protected readonly phase = computed(() => (this.isLoading() ? 'loading' : this.hasError() ? 'failed' : 'loaded'));
}
