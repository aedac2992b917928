import { type } from '@ngrx/signals';
import { eventGroup } from '@ngrx/signals/events';

const payload = type<Readonly<Record<string, unknown>>>();

/** To and from a calculation in the background. */
export const webWorkerEvents = eventGroup({
  source: 'Web Worker',
  events: { Pnl: payload, PnLResult: payload, Balance: payload, BalanceResult: payload },
});

export const tradingComponentEvents = eventGroup({ source: 'Trading Component', events: { start: type<void>() } });

export const activeWatchlistEvents = eventGroup({
  source: '[Trading Effects] Watchlist Active Change',
  events: { changeActive: payload, changeActiveSuccess: payload },
});

export const watchlistEvents = eventGroup({
  source: '[Trading Effects] Watchlist',
  events: { addOne: payload, addMany: payload, select: payload, update: payload, insertCache: payload },
});
