import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import {
  AbstractTicksService,
  type MappedInstrument,
  PriceAlertsStore,
  type SymbolStoreItem,
  SymbolsStore,
} from '@wv/domains/shared/client-trading/data-access';
import { provideUserStore } from '@wv/domains/shared/user';
import { provideTestTexts } from '@wv/testing';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import { of } from 'rxjs';
import { PriceAlertDialog } from './price-alert.dialog';

it('sets the alert on the chosen market, also once another account has brought instruments of its own', () => {
  const place = vi.fn(() => of({}));
  TestBed.configureTestingModule({
    providers: [
      provideAuthServiceMock({ clientId: signal('ann'), isAuthenticated: signal(true) }),
      provideUserStore(),
      provideTestTexts(),
      { provide: AbstractTicksService, useValue: { show: () => undefined, hide: () => undefined } },
      { provide: PriceAlertsStore, useValue: { place } },
    ],
  });
  const symbols = TestBed.inject(SymbolsStore);
  const loadInstruments = () => {
    const names = ['EURUSD', 'BTCUSD'];
    symbols.setSymbols(names.map((symbolName) => ({ symbolName, noOfDecimals: 2, holidays: [] }) as unknown as MappedInstrument));
    for (const name of names) symbols.updateSymbolBidAsk(name, { tickTime: new Date(), bidAsk: [1.1, 1.2] });
  };
  loadInstruments();
  symbols.selectSymbol('EURUSD');
  const fixture = TestBed.createComponent(PriceAlertDialog);
  const dialog = fixture.componentInstance;
  dialog['choose'](symbols.getSymbol('BTCUSD') as SymbolStoreItem);
  dialog['chosen'].set(80_000);
  loadInstruments();
  dialog['place']();
  expect(place).toHaveBeenCalledExactlyOnceWith({ symbol: 'BTCUSD', direction: 'SELL', price: 80_000 });
});
