import { Service, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { applyClassToProperties } from '@wv/core/util';
import { TradingNotices } from '../notices/trading-notices';

/** By the watchlist's id: whether an instrument comes or goes there, and the list's name or its translation key. */
export type WatchlistChanges = Readonly<Record<number, { add: boolean; name: string }>>;

@Service()
export class WatchlistsNotificationsController {
  private readonly notices = inject(TradingNotices);
  private readonly texts = inject(TranslocoService);

  showAddRemoveInstrumentNotification(changes: WatchlistChanges, symbol: string): void {
    const entries = Object.values(changes);
    const [{ add, name } = { add: true, name: '' }, ...others] = entries;
    const say = (text: string, params = {}) =>
      this.notices.tell({ kind: 'success', text, params: applyClassToProperties({ symbol, ...params }, 'font-semibold') });
    if (entries.length === 1) {
      const list = { Watchlist_Name: this.texts.translate(name) };
      return say(add ? 'watchlists_hasBeenAdded' : 'watchlists_hasBeenRemoved', list);
    }
    if (others.some((other) => other.add !== add)) return say('watchlists_hasBeenAddedRemoved');
    say(add ? 'watchlists_hasBeenAddedFrom' : 'watchlists_hasBeenRemovedFrom');
  }
}
