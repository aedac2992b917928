import { Service, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { ltrIsolate } from '@wv/core/util';
import { formatMoney, writeFixed } from '@wv/domains/shared/ui';
import { UserStore, nameOfAccount } from '@wv/domains/shared/user';
import { formatVolume } from '../math/quantities';
import { SymbolsStore } from '../symbols/symbols.store';
import type { AccountEvent, AccountEventKind } from './account-event';

export interface AccountNews {
  kind: AccountEventKind;
  account: number;
  /** The translation key of its sentence. */
  text: string;
  params: Record<string, string>;
  /** The results of all closed positions together. */
  result: number;
}

/** Puts into words what has happened on an account, for every place that tells of it. */
@Service()
export class AccountEventTexts {
  private readonly texts = inject(TranslocoService);
  private readonly symbols = inject(SymbolsStore);
  private readonly user = inject(UserStore);

  /** One sentence for each kind and account: several events of a kind are summed up. */
  describe(events: readonly AccountEvent[]): AccountNews[] {
    const groupOf = ({ kind, account }: AccountEvent) => `${kind} ${account}`;
    const groups = new Set(events.map(groupOf));
    return [...groups].map((group) => this.sumUp(events.filter((event) => groupOf(event) === group)));
  }

  /** A sentence that names the account, unless the client works with it. */
  write({ account, text, params }: AccountNews): string {
    const sentence = this.texts.translate<string>(text, params);
    if (account === this.user.tradingAccountId()) return sentence;
    const name = nameOfAccount(this.user.accounts(), account);
    return this.texts.translate('account_event_elsewhere', { account: name, event: sentence });
  }

  /** "Buy 0.50 EURUSD", or "Buy limit 0.50 EURUSD" for an order. */
  nameOf({ direction, type, volume, symbol }: Pick<AccountEvent, 'direction' | 'type' | 'volume' | 'symbol'>): string {
    const side = this.texts.translate(type ? `order_${direction}_${type}` : `side_${direction}`);
    return `${side} ${ltrIsolate(`${formatVolume(volume)} ${symbol}`)}`;
  }

  private sumUp(events: readonly AccountEvent[]): AccountNews {
    const [{ kind, account, price, symbol, digits: named }] = events;
    const currency = this.user.accounts().find(({ tradingAccountId }) => tradingAccountId === account)?.currency;
    const result = events.flatMap(({ result }) => result ?? []).reduce((sum, each) => sum + each, 0);
    const money = currency ? formatMoney(result, currency.code, currency.decimalDigits, true) : result.toFixed(2);
    const news = { kind, account, result };
    if (events.length > 1) {
      return { ...news, text: `account_events_${kind}`, params: { count: `${events.length}`, result: money } };
    }
    const digits = named ?? this.symbols.getSymbol(symbol)?.noOfDecimals;
    const written = price === undefined ? '' : digits === undefined ? `${price}` : writeFixed(price, digits);
    return {
      ...news,
      text: `account_event_${kind}`,
      params: { trade: this.nameOf(events[0]), price: written, result: money },
    };
  }
}
