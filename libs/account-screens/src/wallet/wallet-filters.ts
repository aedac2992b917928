import { Service, computed, linkedSignal } from '@angular/core';
import { injectAuthService } from '@wv/tokens/auth';
import type { WalletFilters } from './filter-transactions';

/** The filters of the wallet's history, from the moment when its page opens until it closes. */
@Service()
export class WalletFiltersStateService {
  private readonly filters = linkedSignal({ source: injectAuthService().clientId, computation: (): WalletFilters => ({}) });

  readonly appliedFilters = computed((): WalletFilters =>
    Object.fromEntries(Object.entries(this.filters()).filter(([, value]) => value != null && value !== '')),
  );

  applyFilters(filters: WalletFilters): void {
    this.filters.set(filters);
  }

  resetFilters(): void {
    this.filters.set({});
  }
}
