import { Service } from '@angular/core';
import type { TradingAccount } from '@wv/domains/shared/user';

type Numbered = Pick<TradingAccount, 'tradingAccountId'>;

/** For a list that begins with the active account and keeps the order of the others. */
@Service()
export class ActiveAccountFirstSorter {
  sort({ tradingAccountId: active }: Numbered, one: Numbered, other: Numbered): -1 | 0 | 1 {
    if (one.tradingAccountId === active) return -1;
    return other.tradingAccountId === active ? 1 : 0;
  }
}
