import type { Logger } from '@wv/core/data-access';
import * as z from 'zod/mini';
import { WatchlistTypeEnum } from '../records/enumerations';

export const ACTIVE_KEY = 'trading-watchlists';
export const HIDDEN_KEY = 'hidden-watchlists-for-all-accounts';

const TAG = '[WatchlistsStore][withStorageSync]';

/** The list that was shown last; none when nothing usable is stored. */
export function parseWatchlistsState(text: string | null, logger: Logger): { activeWatchlistId: number | null } {
  if (text !== null) {
    try {
      const activeWatchlistId = JSON.parse(text)?.activeWatchlistId;
      if (typeof activeWatchlistId === 'number') return { activeWatchlistId };
      if (activeWatchlistId !== null) logger.warn(`${TAG}[parseWatchlistsState] activeWatchlistId is not a number`);
    } catch (error) {
      logger.warn(`${TAG}[parseWatchlistsState]`, error);
    }
  }
  return { activeWatchlistId: null };
}

/** By trading account. */
export const hiddenWatchlistsForAllAccountsStateSchema = z.object({
  hiddenWatchlistsForAllAccounts: z.record(z.string(), z.array(z.enum(WatchlistTypeEnum))),
});
export type HiddenWatchlists = z.output<typeof hiddenWatchlistsForAllAccountsStateSchema>;

export function parseHiddenWatchlistsState(text: string | null, logger: Logger): HiddenWatchlists {
  try {
    if (text !== null) return z.parse(hiddenWatchlistsForAllAccountsStateSchema, JSON.parse(text));
  } catch (error) {
    logger.warn(`${TAG}[parseHiddenWatchlistsState]`, error);
  }
  return { hiddenWatchlistsForAllAccounts: {} };
}
