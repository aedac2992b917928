import { Service, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';

/** By the watchlist's id: whether an instrument comes or goes there, and the list's name or its translation key. */
export type WatchlistChanges = Readonly<Record<number, { add: boolean; name: string }>>;

@Service()
export class WatchlistsNotificationsController {
  private readonly toasts = inject(NotificationController);
  private readonly texts = inject(TranslocoService);

  showAddRemoveInstrumentNotification(changes: WatchlistChanges, symbol: string): void {
    const entries = Object.values(changes);
    const [{ add, name } = { add: true, name: '' }, ...others] = entries;
    const say = (text: string, params = {}) => this.toasts.success({ text, params: { symbol, ...params } });
    if (entries.length === 1) {
      const list = { Watchlist_Name: this.texts.translate(name) };
      return say(add ? 'watchlists_hasBeenAdded' : 'watchlists_hasBeenRemoved', list);
    }
    if (others.some((other) => other.add !== add)) return say('watchlists_hasBeenAddedRemoved');
    say(add ? 'watchlists_hasBeenAddedFrom' : 'watchlists_hasBeenRemovedFrom');
  }
}
