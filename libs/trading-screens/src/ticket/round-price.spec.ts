import { signal } from '@angular/core';
import type { SymbolStoreItem } from '@wv/domains/shared/client-trading/data-access';
import { roundPriceFrom } from './round-price';

it.each([
  [1.12345, 5, 1.1201],
  [38_596, 0, 38_480],
  [5763.9, 1, 5747],
  [0.00002166, 8, 0.0000216],
  [451.25, 2, 450, 0.25],
  [1.12345, 5, 1.1201, 1], // counted in units of the last decimal
])('proposes a price near %s, of which %s decimals can be traded', (price, noOfDecimals, proposed, tick?: number) => {
  const instrument = { noOfDecimals, tickSize: signal(tick), bidAsk: signal({ bid: price, ask: price }) };
  expect(roundPriceFrom(price, -0.003, instrument as unknown as SymbolStoreItem)).toBe(proposed);
});
