import { InjectionToken, type Provider, type Signal, inject } from '@angular/core';
import type { SymbolStoreItem } from '../symbols/symbol-store-item';

export type SelectedSymbol = Signal<SymbolStoreItem | undefined>;

/** The instrument that a part of the screen is about. */
export const SELECTED_SYMBOL = new InjectionToken<SelectedSymbol>('SELECTED_SYMBOL');

export const provideSelectedSymbol = (factory: () => SelectedSymbol): Provider => ({
  provide: SELECTED_SYMBOL,
  useFactory: factory,
});

export const injectSelectedSymbol = (): SelectedSymbol => inject(SELECTED_SYMBOL);
