import { type } from '@ngrx/signals';
import { event } from '@ngrx/signals/events';
import type { ClosedPositionsRequest } from '../trading/closed-positions-request';
import type { AggregatedPosition, ClosedPosition, Position } from '../trading/position';
import type { TradingSymbol } from './trading-symbol';

type Failure = { error: unknown };
type Positions = { positions: readonly Position[] };
type Closed = { positions: readonly ClosedPosition[] };
type Aggregated = { positions: readonly AggregatedPosition[] };
type Query = { request: ClosedPositionsRequest };
type OnePosition = { position: Position };
type Change = { id: number; changes: Partial<Position> };
type OfCopy = { subscriptionId: string };
type Ids = { ids: readonly number[] };

/** What happens to the positions of copied strategies, and to the symbols in them. */
export const positionEvents = {
  init: event('[Positions/API] Init Positions'),
  initOne: event('[Position/API] Init Position', type<{ id: number }>()),
  loadBaseOneSuccess: event('[Position/API] Load Base Position Success', type<OnePosition>()),
  loadOneSuccess: event('[Position/API] Load Position Success', type<OnePosition>()),
  none: event('[Positions/API] No Positions success'),
  initBySubscription: event('[Positions/API] Init Positions By Subscription ID', type<OfCopy>()),
  initClosed: event('[Positions/API] Init Closed Positions'),
  initClosedPage: event('[Positions/API] Init Closed Positions With Pagination', type<Query>()),
  initClosedPageSuccess: event(
    '[Positions/API] Init Closed Positions With Pagination Success',
    type<Closed & { total: number }>(),
  ),
  initClosedPageFailure: event('[Positions/API] Init Closed Positions With Pagination Failure', type<Failure>()),
  initAggregated: event('[Positions/API] Init Aggregated Positions'),
  deleteMany: event('[Positions/API] Delete Positions', type<Ids>()),
  deleteOne: event('[Positions/API] Delete Position', type<{ id: number }>()),
  updateTakeProfit: event('[Positions/API] Update Position TP', type<{ id: number; tp: number }>()),
  updateStopLoss: event('[Positions/API] Update Position SL', type<{ id: number; sl: number }>()),
  update: event('[Positions/API] Update Positions', type<Positions>()),
  loadBaseSuccess: event('[Positions/API] Load Base Positions Success', type<Positions>()),
  loadSuccess: event('[Positions/API] Load Positions Success', type<Positions>()),
  loadBySubscriptionSuccess: event('[Positions/API] Load Positions By Subscription Success', type<Positions>()),
  updateSuccess: event('[Positions/API] Update Position Success', type<Change>()),
  updatePartialSuccess: event('[Positions/API] Update Partial Position Success', type<Change>()),
  deleteManySuccess: event('[Positions/API] Delete Positions Success', type<Ids>()),
  deleteOneSuccess: event('[Positions/API] Delete Position Success', type<{ id: number }>()),
  loadClosedSuccess: event('[Positions/API] Load Closed Positions Success', type<Closed>()),
  loadAggregatedSuccess: event('[Positions/API] Load Aggregated Positions Success', type<Aggregated>()),
  /** Of a change too, which names its position. */
  loadFailure: event('[Positions/API] Load Positions Failure', type<Failure & { id?: number }>()),
  initClosedBySubscription: event('[Positions/API] Init Closed Positions By Subscription ID', type<OfCopy>()),
  initClosedBySubscriptionSuccess: event('[Positions/Api] Init Closed Positions By Subscription ID Success', type<Closed>()),
  download: event('[Positions/API] Download Closed Positions To Export', type<Query>()),
  downloadSuccess: event('[Positions/API] Download Closed Positions To Export Success', type<Closed>()),
  downloadFailure: event('[Positions/API] Download Closed Positions To Export Failure', type<Failure>()),
  clearDownload: event('[Positions/Filter] Clear Exported Data'),
} as const;

export const symbolEvents = {
  init: event('[Symbols/API] Init Symbols', type<{ symbols: readonly string[] }>()),
  refresh: event('[Symbols/API] Refresh Symbols After Meta Expires', type<{ symbols: readonly string[] }>()),
  stopRefresh: event('[Symbols/API] Stop Refresh Symbols After Meta Expires'),
  loadSuccess: event('[Symbols/API] Load Symbols Success', type<{ symbols?: readonly TradingSymbol[] }>()),
  clear: event('[Symbols/API] Clear Symbols List'),
} as const;
