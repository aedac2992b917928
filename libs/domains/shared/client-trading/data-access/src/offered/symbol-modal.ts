import { InjectionToken, type Provider, type ProviderToken, inject } from '@angular/core';
import type { Observable } from 'rxjs';

/** The dialog that shows an instrument, as its contents see it. */
export interface SymbolModal {
  entered$: Observable<unknown>;
}

const SYMBOL_MODAL = new InjectionToken<SymbolModal>('SYMBOL_MODAL');

export const provideSymbolModal = (modal: ProviderToken<SymbolModal>): Provider => ({
  provide: SYMBOL_MODAL,
  useExisting: modal,
});

export const provideSymbolModalMock = (entered$: Observable<unknown>): Provider => ({
  provide: SYMBOL_MODAL,
  useValue: { entered$ },
});

export const injectSymbolModal = (): SymbolModal | null => inject(SYMBOL_MODAL, { optional: true });
