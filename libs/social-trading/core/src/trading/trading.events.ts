import { type } from '@ngrx/signals';
import { eventGroup } from '@ngrx/signals/events';

type Details = Readonly<Record<string, unknown>>;
const details = type<Details>();

/** To and from a calculation in the background. */
export const webWorkerEvents = eventGroup({
  source: 'Web Worker',
  events: { Pnl: details, PnLResult: details, Balance: details, BalanceResult: details },
});

/** What the compact order ticket does. */
export const tradingFormEvents = eventGroup({
  source: 'Trading Form',
  events: {
    SymbolChanged: details,
    AccountChanged: details,
    UpdateOrder: details,
    Collapse: details,
    CreateOrder: details,
    CreateChange: details,
    ClosePositionPartial: details,
    ChangePosition: details,
  },
});

export const tradingComponentEvents = eventGroup({ source: 'Trading Component', events: { start: type<void>() } });

export const activeWatchlistEvents = eventGroup({
  source: '[Trading Effects] Watchlist Active Change',
  events: { changeActive: details, changeActiveSuccess: details },
});

export const watchlistEvents = eventGroup({
  source: '[Trading Effects] Watchlist',
  events: { addOne: details, addMany: details, select: details, update: details, insertCache: details },
});
