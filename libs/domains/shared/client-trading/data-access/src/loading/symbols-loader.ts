import { Service, inject } from '@angular/core';
import { LoadState } from '@wv/core/data-access';
import { inIdleTime } from '@wv/core/util';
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
      take: (instruments) => {
        store.setInstruments(instruments);
        // Before the client searches in all of them.
        inIdleTime(() => store.instruments() === instruments && instruments.readNext());
      },
      fail: () => store.setLoadState(LoadState.Error),
    });
  }
}
