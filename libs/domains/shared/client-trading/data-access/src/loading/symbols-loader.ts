import { Service, inject } from '@angular/core';
import { inIdleTime } from '@wv/core/util';
import { SymbolsApiService } from '../symbols/symbols-api.service';
import { SymbolsStore } from '../symbols/symbols.store';
import { loadForAccount } from './load-for-account';

/** In ms. */
const PAUSE = 3000;

/** Keeps `SymbolsStore` filled with the instruments of the active account. */
@Service()
export class SymbolsLoader {
  constructor() {
    const store = inject(SymbolsStore);
    const api = inject(SymbolsApiService);
    loadForAccount({
      load: () => api.getSymbols(),
      isForEveryone: true,
      take: (instruments) => {
        store.setSymbols(instruments);
        // The others are ready before the client searches in them, but after the first prices.
        setTimeout(() => inIdleTime(() => store.instruments() === instruments && instruments.readNext()), PAUSE);
      },
      stores: [store],
    });
  }
}
