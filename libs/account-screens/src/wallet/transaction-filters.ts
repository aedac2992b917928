import { Component, computed, inject, input } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { TranslocoPipe, TranslocoService } from '@jsverse/transloco';
import { type WalletTransaction, WalletTransactionDisplayType } from '@members-area/data-access-account-management';
import { ButtonComponent } from '@wv/design-system/button';
import { DialogService } from '@wv/design-system/dialog';
import { TestIdDirective } from '@wv/domains/shared/ui';
import { FilterPillsComponent } from './filter-pills';
import { type WalletTransactionFilter, buildFilters } from './filter-transactions';
import { WalletFiltersStateService } from './wallet-filters';

/** In the order in which they are offered. */
const typeTexts: Record<string, string> = {
  [WalletTransactionDisplayType.RaF]: 'myWallet_referAFriend',
  [WalletTransactionDisplayType.Withdrawal]: 'myWallet_transfers',
  [WalletTransactionDisplayType.Other]: 'myWallet_other',
} satisfies Record<WalletTransactionDisplayType, string>;

const headings: readonly [WalletTransactionFilter, string][] = [
  ['TransactionType', 'myWallet_transactionsType'],
  ['TradingAccount', 'myWallet_tradingAccount'],
  ['Affiliate', 'myWallet_affiliate'],
];

/** The dialog that narrows the wallet's history. Nothing changes before "Save". */
@Component({
  selector: 'app-transaction-filters',
  imports: [ButtonComponent, FilterPillsComponent, ReactiveFormsModule, TestIdDirective, TranslocoPipe],
  template: `
    <h2>{{ 'myWallet_filter' | transloco }}</h2>
    @for (section of sections(); track section.category) {
      <section role="group" [attr.aria-labelledby]="'wallet-filter-' + section.category">
        <h3 [id]="'wallet-filter-' + section.category">{{ section.heading | transloco }}</h3>
        <app-filter-pills [pills]="section.options" [formControl]="chosen.controls[section.category]" />
      </section>
    }
    <footer>
      <button wvIonButton type="button" size="48" wvTestId="apply-filters" (click)="save()">
        {{ 'myWallet_save' | transloco }}
      </button>
      <button wvIonButton type="button" size="48" buttonHierarchy="border" wvTestId="reset-filters" (click)="chosen.reset()">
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
  private readonly texts = inject(TranslocoService);
  protected readonly chosen = this.createForm();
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

  protected save(): void {
    this.filters.applyFilters(this.chosen.value);
    void this.dialogs.close();
  }

  private createForm() {
    const { TransactionType, TradingAccount, Affiliate } = this.filters.appliedFilters();
    const controlOf = (value: string | number | null = null) => new FormControl(value);
    return new FormGroup({
      TransactionType: controlOf(TransactionType),
      TradingAccount: controlOf(TradingAccount),
      Affiliate: controlOf(Affiliate),
    });
  }

  private toOption(value: string | number): { value: string | number; label: string } {
    return { value, label: value in typeTexts ? this.texts.translate(typeTexts[value]) : String(value) };
  }
}
