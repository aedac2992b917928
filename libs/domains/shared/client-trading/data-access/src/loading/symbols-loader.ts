import { Service, inject } from '@angular/core';
import { LoadState } from '@wv/core/data-access';
import { SymbolsApiService } from '../symbols/symbols-api.service';
import { SymbolsStore } from '../symbols/symbols.store';
import { loadForAccount } from './load-for-account';

/** Keeps `SymbolsStore` filled with the instruments of the active account. */
@Service()
export class SymbolsLoader {
  constructor() {
    const store = inject(SymbolsStore);
    const api = inject(SymbolsApiService);
    loadForAccount({
      load: () => api.getSymbols(),
      take: (instruments) => store.setSymbols(instruments),
      fail: () => store.setLoadState(LoadState.Error),
    });
  }
}
