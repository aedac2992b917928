import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { type WalletTransaction, WalletTransactionDisplayType } from '@members-area/data-access-account-management';
import { ButtonComponent } from '@wv/design-system/button';
import { DialogService } from '@wv/design-system/dialog';
import { TabButtonComponent } from '@wv/design-system/tab-button';
import { type WalletFilters, type WalletTransactionFilter, buildFilters } from './filter-transactions';
import { WalletFiltersStateService } from './wallet-filters';

/** In the order in which they are offered. */
const typeTexts: Record<string, string> = {
  [WalletTransactionDisplayType.RaF]: 'myWallet_referAFriend',
  [WalletTransactionDisplayType.Withdrawal]: 'myWallet_transfers',
  [WalletTransactionDisplayType.Other]: 'myWallet_other',
};

const headings: readonly [WalletTransactionFilter, string][] = [
  ['TransactionType', 'myWallet_transactionsType'],
  ['TradingAccount', 'myWallet_tradingAccount'],
  ['Affiliate', 'myWallet_affiliate'],
];

/** The dialog that narrows the wallet's history. Nothing changes before "Save". */
@Component({
  selector: 'app-transaction-filters',
  imports: [ButtonComponent, TabButtonComponent, TranslocoPipe],
  template: `
    <h2>{{ 'myWallet_filter' | transloco }}</h2>
    @for (section of sections(); track section.category) {
      <section role="group" [attr.aria-labelledby]="'wallet-filter-' + section.category">
        <h3 [id]="'wallet-filter-' + section.category">{{ section.heading | transloco }}</h3>
        @for (option of section.options; track option.value) {
          <button
            wvIonTabButton
            type="button"
            [active]="chosen()[section.category] === option.value"
            (click)="toggle(section.category, option.value)"
          >
            {{ option.text ? (option.text | transloco) : option.value }}
          </button>
        }
      </section>
    }
    <footer>
      <button wvIonButton type="button" size="48" (click)="save()">{{ 'myWallet_save' | transloco }}</button>
      <button wvIonButton type="button" size="48" buttonHierarchy="border" (click)="chosen.set({})">
        {{ 'myWallet_reset' | transloco }}
      </button>
    </footer>
  `,
  styleUrl: './transaction-filters.css',
})
export class TransactionFiltersComponent {
  readonly transactions = input.required<readonly WalletTransaction[]>();

  private readonly filters = inject(WalletFiltersStateService);
  private readonly dialogs = inject(DialogService);
  protected readonly chosen = linkedSignal<WalletFilters>(this.filters.appliedFilters);
  protected readonly sections = computed(() => {
    const options = buildFilters(this.transactions());
    const types = Object.keys(typeTexts).filter((type) => options.TransactionType.includes(type));
    return headings
      .map(([category, heading]) => ({
        category,
        heading,
        options: (category === 'TransactionType' ? types : options[category]).map((value) => this.toOption(value)),
      }))
      .filter((section) => section.options.length);
  });

  protected toggle(category: WalletTransactionFilter, value: string | number): void {
    this.chosen.update((chosen) => ({ ...chosen, [category]: chosen[category] === value ? null : value }));
  }

  protected save(): void {
    this.filters.applyFilters(this.chosen());
    void this.dialogs.close();
  }

  private toOption(value: string | number): { value: string | number; text?: string } {
    return { value, text: typeTexts[value] };
  }
}
