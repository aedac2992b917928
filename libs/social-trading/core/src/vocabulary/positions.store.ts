import { inject } from '@angular/core';
import { signalStore } from '@ngrx/signals';
import { on, withEventHandlers, withReducer } from '@ngrx/signals/events';
import { withClientState } from '@wv/domains/shared/data-access';
import {
  type AggregatedPosition,
  type ClosedPosition,
  type Position,
  PositionMappers,
  type TradingSymbol,
  positionEvents,
  symbolEvents,
} from '@wv/social-trading/core/trading';
import { WebTraderSocketService } from '@wv/social-trading/core/webtrader';
import { map } from 'rxjs';

const { init, initBySubscription, none, loadSuccess, loadBySubscriptionSuccess, loadFailure, update } = positionEvents;
const { loadOneSuccess, updateSuccess, updatePartialSuccess, deleteOneSuccess, deleteManySuccess } = positionEvents;
const { loadClosedSuccess, initClosedBySubscriptionSuccess, initClosedPageSuccess, initClosedPageFailure } = positionEvents;
const { loadAggregatedSuccess, download, downloadSuccess, downloadFailure, clearDownload } = positionEvents;

const withPosition = (positions: readonly Position[], position: Position): readonly Position[] =>
  positions.some(({ id }) => id === position.id)
    ? positions.map((each) => (each.id === position.id ? position : each))
    : [...positions, position];

/** The positions of the followed account. The trading platform's socket keeps the open ones up to date. */
export const PositionsStore = signalStore(
  { providedIn: 'root' },
  withClientState({
    positions: [] as readonly Position[],
    aggregated: [] as readonly AggregatedPosition[],
    /** The page that was asked for last. */
    closed: [] as readonly ClosedPosition[],
    /** Null until all pages are there: a part of them would pass for the whole. */
    exported: null as readonly ClosedPosition[] | null,
    symbols: [] as readonly TradingSymbol[],
    loaded: false,
    error: null as unknown,
  }),
  withReducer(
    on(init, initBySubscription, () => ({ loaded: false, error: null })),
    on(none, () => ({ positions: [], loaded: true })),
    on(loadSuccess, loadBySubscriptionSuccess, update, ({ payload: { positions } }) => ({ positions, loaded: true })),
    on(loadFailure, ({ payload: { error } }) => ({ error, loaded: true })),
    on(loadOneSuccess, ({ payload: { position } }, { positions }) => ({ positions: withPosition(positions, position) })),
    on(updateSuccess, updatePartialSuccess, ({ payload: { id, changes } }, { positions }) => ({
      positions: positions.map((position) => (position.id === id ? { ...position, ...changes } : position)),
    })),
    on(deleteOneSuccess, ({ payload: { id } }, { positions }) => ({ positions: positions.filter((each) => each.id !== id) })),
    on(deleteManySuccess, ({ payload: { ids } }, { positions }) => ({
      positions: positions.filter(({ id }) => !ids.includes(id)),
    })),
    on(loadAggregatedSuccess, ({ payload: { positions } }) => ({ aggregated: positions })),
    on(loadClosedSuccess, initClosedBySubscriptionSuccess, initClosedPageSuccess, ({ payload: { positions } }) => ({
      closed: positions,
      error: null,
    })),
    on(download, clearDownload, () => ({ exported: null })),
    on(downloadSuccess, ({ payload: { positions } }) => ({ exported: positions, error: null })),
    on(initClosedPageFailure, downloadFailure, ({ payload: { error } }) => ({ error })),
    on(symbolEvents.loadSuccess, ({ payload: { symbols = [] } }) => ({ symbols })),
    on(symbolEvents.clear, () => ({ symbols: [] })),
  ),
  withEventHandlers((store, socket = inject(WebTraderSocketService)) => [
    socket.executedTrades$.pipe(
      map((trade) => {
        const symbol = store.symbols().find(({ name }) => name === trade.symbol);
        return loadOneSuccess({ position: PositionMappers.fromOpenTradeToPosition(trade, symbol) });
      }),
    ),
    socket.updatedTrades$.pipe(
      map(({ tradeId, quantity, openPrice, stopLoss, takeProfit }) =>
        updateSuccess({ id: tradeId, changes: { volume: quantity, openPrice, sl: stopLoss, tp: takeProfit } }),
      ),
    ),
    // When a part is closed, what is left comes as a change of the trade right after it.
    socket.closedTrades$.pipe(
      map(({ openOrderId, tradeId, quantity }) => {
        const id = openOrderId || tradeId;
        const volume = (store.positions().find((position) => position.id === id)?.volume ?? 0) - quantity;
        return volume > 1e-9 ? updatePartialSuccess({ id, changes: { volume } }) : deleteOneSuccess({ id });
      }),
    ),
  ]),
);
