import { computed, inject } from '@angular/core';
import { signalStore, type, withComputed, withState } from '@ngrx/signals';
import { Events, event, on, withEventHandlers, withReducer } from '@ngrx/signals/events';
import { initSTWebSocketUri } from '@wv/social-trading/core/users';
import {
  AccountLine,
  type QuoteUpdate,
  WebSocketConnectionStatus,
  WebTraderSocketService,
} from '@wv/social-trading/core/webtrader';
import { catchError, filter, ignoreElements, map, merge, of, switchMap } from 'rxjs';
import { PositionsStore } from '../../vocabulary/positions.store';
import { userEvents } from '../../vocabulary/users.events';
import { ExchangeRateStore } from './exchange-rate.store';

export const webTraderEvents = {
  statusChanged: event('[Webtrader] Connection Status Changed', type<WebSocketConnectionStatus>()),
  priceChanged: event('[Webtrader] Price Changed', type<QuoteUpdate>()),
  observe: event('[Webtrader] Observe Symbols', type<{ symbols: readonly string[]; active?: string }>()),
};
const { statusChanged, priceChanged, observe } = webTraderEvents;

/** The line to the account that a page follows. It is open as long as the page that provides this store. */
export const WebTraderStore = signalStore(
  withState({
    connectionStatus: WebSocketConnectionStatus.NOT_STARTED as WebSocketConnectionStatus,
    symbolsPrices: {} as Readonly<Record<string, QuoteUpdate>>,
    observeSymbols: [] as readonly string[],
    activeSymbol: null as string | null,
  }),
  withComputed((store, positions = inject(PositionsStore), rates = inject(ExchangeRateStore)) => ({
    selectWebTraderConnectionStatus: store.connectionStatus,
    selectSymbolsPrices: computed(() => ({ symbolsPrices: store.symbolsPrices() })),
    selectPositionsWithRates: computed(() => ({
      positions: positions.positions(),
      exchangeRate: rates.exchangeRate(),
      symbols: positions.symbols(),
      loaded: positions.loaded(),
    })),
    selectObservedSymbols: store.observeSymbols,
    selectActiveSymbol: store.activeSymbol,
  })),
  withReducer(
    on(statusChanged, ({ payload: connectionStatus }) => ({ connectionStatus })),
    on(initSTWebSocketUri, () => ({ connectionStatus: WebSocketConnectionStatus.INIT })),
    on(priceChanged, ({ payload }, { symbolsPrices }) => ({ symbolsPrices: { ...symbolsPrices, [payload.symbol]: payload } })),
    on(observe, ({ payload: { symbols, active } }, { activeSymbol }) => ({
      observeSymbols: symbols,
      activeSymbol: active ?? activeSymbol,
    })),
  ),
  withEventHandlers((store, events = inject(Events), line = inject(AccountLine), socket = inject(WebTraderSocketService)) => [
    events.on(initSTWebSocketUri).pipe(
      switchMap(({ payload: { login } }) =>
        line.follow(login, store.observeSymbols).pipe(
          ignoreElements(),
          catchError(() => of(statusChanged(WebSocketConnectionStatus.ERROR))), // refused, and logged where it arose
        ),
      ),
    ),
    events.on(observe).pipe(
      map(({ payload: { symbols } }) => socket.sendObserveSymbolsMessage(symbols)),
      ignoreElements(),
    ),
    merge(
      socket.symbolPrices$.pipe(map((price) => priceChanged(price))),
      socket.accountUpdated$.pipe(map((accountUpdated) => userEvents.initDebouncedUsers({ accountUpdated }))),
      socket.ser2CliMessages$.pipe(
        map(({ webSocketConnectionStatus }) => webSocketConnectionStatus),
        filter((status) => status !== undefined),
        map((status) => statusChanged(status)),
      ),
    ),
  ]),
);
