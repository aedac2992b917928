// Offered to applications that are built elsewhere; no page here needs these.
import {
  type InjectOptions,
  InjectionToken,
  type Provider,
  type ProviderToken,
  Service,
  type Signal,
  computed,
  inject,
} from '@angular/core';
import { getDecimals, multiplyFloat, round } from '@qk/trading-math';
import { environment } from '@wv/core/config';
import { type Observable, Subject, of } from 'rxjs';
import * as z from 'zod/mini';
import { MarketOpenStateService } from './hours/market-open-state.service';
import { writePrice } from './math/sides';
import { ChartContextService } from './quotes/chart-context.service';
import { AssetClassEnum, OrderDirection, OrderType, TradeMode } from './records/enumerations';
import { type BidAsk, type Instrument, SymbolSchema } from './records/instruments';
import { MarginFactorsResponseSchema } from './records/margin-factors';
import { WatchlistSchema } from './records/watchlists';
import type { SymbolStoreItem } from './symbols/symbol-store-item';
import { SymbolsStore } from './symbols/symbols.store';

export * from './chart/chart-library-proxy.service';
export { getIntermediateSymbols } from './conversion/conversion-chain';
export * from './records/margin-factors';
export { WatchlistSymbolSchema, WatchlistSchema } from './records/watchlists';
export { getAssetClassDisplayName } from './watchlists/display-names';
export { waitForIntermediateSymbolPrices } from './watchlists/wait-for-prices';
export { FALLBACK_SERVER_TIME_ZONE } from '@wv/domains/shared/util';

/** Lets a screen share with its parts when its chart is seen. */
const TRADING_CHART_VISIBLE = new InjectionToken<Subject<unknown>>('TradingChartVisible');

export const provideTradingChartVisible = (): Provider => ({ provide: TRADING_CHART_VISIBLE, useFactory: () => new Subject() });

export const provideTradingChartVisibleMock = (value: Subject<unknown>): Provider => ({
  provide: TRADING_CHART_VISIBLE,
  useValue: value,
});

export const injectTradingChartVisibleProvider = (): Subject<unknown> => inject(TRADING_CHART_VISIBLE);

export const injectTradingChartVisibleConsumer = (options: InjectOptions = {}): Subject<unknown> | null =>
  inject(TRADING_CHART_VISIBLE, options);

export type SelectedSymbol = Signal<SymbolStoreItem | undefined>;

/** The instrument that a part of the screen is about. */
export const SELECTED_SYMBOL = new InjectionToken<SelectedSymbol>('SELECTED_SYMBOL');

export const provideSelectedSymbol = (factory: () => SelectedSymbol): Provider => ({
  provide: SELECTED_SYMBOL,
  useFactory: factory,
});

export const injectSelectedSymbol = (): SelectedSymbol => inject(SELECTED_SYMBOL);

/** The dialog that shows an instrument, as its contents see it. */
export interface SymbolModal {
  entered$: Observable<unknown>;
}

const SYMBOL_MODAL = new InjectionToken<SymbolModal>('SYMBOL_MODAL');

export const provideSymbolModal = (modal: ProviderToken<SymbolModal>): Provider => ({
  provide: SYMBOL_MODAL,
  useExisting: modal,
});

export const provideSymbolModalMock = (entered$: Observable<unknown>): Provider => ({
  provide: SYMBOL_MODAL,
  useValue: { entered$ },
});

export const injectSymbolModal = (): SymbolModal | null => inject(SYMBOL_MODAL, { optional: true });

export const TRADING_NETWORK_DISABLED = new InjectionToken<boolean>('TRADING_NETWORK_DISABLED');

/** Tells whether an account may trade; bound by whoever knows the account's status. */
export abstract class AbstractTradingAccountStatusCalculator {}

@Service()
export class WebTraderWsUriStateService {
  getWebTraderWsUri(): Observable<string> {
    return of(environment.webSocketUrl);
  }
}

/** What clients can do with the selected instrument now. Screens provide `ChartContextService` and `MarketOpenStateService`. */
export function injectTradeMode() {
  const { selectedSymbolInfo } = inject(ChartContextService);
  const { defaultSymbol } = inject(SymbolsStore);
  const market = inject(MarketOpenStateService).getSymbolOpenStatus(
    computed(() => selectedSymbolInfo()?.symbolName ?? defaultSymbol()),
  );
  const is = (mode: TradeMode): Signal<boolean> => computed(() => selectedSymbolInfo()?.tradeMode === mode);
  return {
    closed: computed(() => !market().isOpen),
    disabled: is(TradeMode.Disabled),
    /** Only buying is allowed, or only selling. */
    buy: is(TradeMode.LongOnly),
    sell: is(TradeMode.ShortOnly),
    /** Positions may only be closed. */
    close: is(TradeMode.CloseOnly),
    full: computed(() => selectedSymbolInfo()?.tradeMode === TradeMode.Full, { equal: () => false }),
  };
}

export const ChartSettingsSchema = z.object({
  created: z.nullable(z.string()),
  updated: z.nullable(z.string()),
  data: z.record(z.string(), z.unknown()),
});

/** The platform counts volumes in hundred-millionths of a lot. */
const UNITS_PER_LOT = 1e8;

export const calculateMinQuantity = ({
  minVolume,
  volumeStep,
  contractSize,
}: Pick<Instrument, 'minVolume' | 'volumeStep' | 'contractSize'>): number =>
  round(minVolume * contractSize, getDecimals(multiplyFloat(volumeStep, contractSize)));

export const convertToLotInt64FromAmount = (amount: number, contractSize: number): number =>
  round((amount / contractSize) * UNITS_PER_LOT, 0);

const amountDigits = (assetClass: AssetClassEnum): number => (isForexInstrument(assetClass) ? 0 : 8);

export const convertToAmountFromLotInt64 = (lotInt64: number, contractSize: number, assetClass: AssetClassEnum): number =>
  round((lotInt64 / UNITS_PER_LOT) * contractSize, amountDigits(assetClass));

export const convertToLeverageAmountFromLotInt64 = (lotInt64: number, assetClass: AssetClassEnum): number =>
  round(lotInt64 / UNITS_PER_LOT, amountDigits(assetClass));

/** Bid minus ask, which is below zero for a usual quote. */
export const getSpread = (prices: Partial<BidAsk> | null | undefined, digits: number): number =>
  round((prices?.bid ?? 0) - (prices?.ask ?? 0), digits);

/** A price cut up for display: 1.23456 into 1.23, 45 and 6. */
export function buildPrice(price: number, digits: number) {
  const full = writePrice(price, digits);
  return {
    price,
    full,
    significantPart: full.slice(0, -3),
    decisivePart: full.slice(-3, -1),
    smallPart: full.slice(-1),
  };
}

export const OrderTypeLabels = {
  [OrderType.Stop]: 'STOP',
  [OrderType.Limit]: 'LIMIT',
  [OrderType.StopLimit]: 'STOP LIMIT',
} as const;

/** How the gateway's older messages name the two sides. */
export const Direction = {
  DirectionUnspecified: 'DIRECTION_UNSPECIFIED',
  DirectionBuy: 'DIRECTION_BUY',
  DirectionSell: 'DIRECTION_SELL',
  Unrecognized: 'UNRECOGNIZED',
} as const;
export type Direction = (typeof Direction)[keyof typeof Direction];

export const ORDER_DIRECTION_MAP = {
  [Direction.DirectionBuy]: OrderDirection.Buy,
  [Direction.DirectionSell]: OrderDirection.Sell,
} as const;

export const SymbolInfoSchema = z.record(z.string(), SymbolSchema);

export const SymbolsResponseSchema = z.object({ data: z.object({ symbolInfo: SymbolInfoSchema }) });

export const FutureMarginResponseSchema = z.object({ data: z.object({ marginFactors: MarginFactorsResponseSchema }) });

export const WatchlistsDataSchema = z.object({ data: z.array(WatchlistSchema).check(z.minLength(1)) });

export const MAX_CUSTOM_WATCHLISTS = 4;

export const isForexInstrument = (assetClass: AssetClassEnum): boolean => assetClass === AssetClassEnum.Forex;

export const OrderHistoryStatus = {
  Placed: 'Placed',
  Canceled: 'Canceled',
  PartiallyFilled: ' Partially filled',
  Filled: 'Filled',
  Rejected: 'Rejected',
  Expired: 'Expired',
} as const;
export type OrderHistoryStatus = (typeof OrderHistoryStatus)[keyof typeof OrderHistoryStatus];
