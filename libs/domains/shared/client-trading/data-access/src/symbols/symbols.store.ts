import { computed } from '@angular/core';
import { patchState, signalStore, type, withComputed, withMethods, withState } from '@ngrx/signals';
import { entityConfig, removeAllEntities, setAllEntities, withEntities } from '@ngrx/signals/entities';
import { round } from '@qk/trading-math';
import { LoadState } from '@wv/core/data-access';
import { withResetOnLogout } from '@wv/domains/shared/data-access';
import { SymbolStoreItem, createSymbolStoreItem, isSymbolVisible } from './symbol-store-item';
import { MappedInstrument } from './symbols-api.mapper';

export interface PriceUpdate {
  tickTime?: Date;
  bidAsk?: readonly [bid: number, ask: number];
}

export interface DailyUpdate {
  initStateTime?: Date;
  todayOpen?: number | null;
  previousClose?: number | null;
  dailyHigh?: number | null;
  dailyLow?: number | null;
}

const symbols = entityConfig({
  entity: type<SymbolStoreItem>(),
  collection: 'symbols',
  selectId: ({ symbolName }) => symbolName,
});

interface SymbolsState {
  selectedSymbol: string | undefined;
  loadState: LoadState | undefined;
}
const initialState: SymbolsState = { selectedSymbol: undefined, loadState: undefined };

const isNewer = (time: Date | undefined, than: Date | undefined): time is Date => !!time && !(than && than >= time);

/** The instruments of the active account with their live prices. A tick changes its own instrument and nothing else. */
export const SymbolsStore = signalStore(
  { providedIn: 'root' },
  withState(initialState),
  withEntities(symbols),
  withComputed(({ symbolsEntities, symbolsEntityMap, selectedSymbol }) => {
    const visibleSymbols = computed(() => symbolsEntities().filter(isSymbolVisible));
    return {
      visibleSymbols,
      selectedSymbolEntity: computed((): SymbolStoreItem | undefined => symbolsEntityMap()[selectedSymbol() ?? '']),
      defaultSymbol: computed(() => {
        const rankOf = ({ priority = Number.MAX_SAFE_INTEGER }: SymbolStoreItem) => priority;
        const visible = visibleSymbols();
        const first =
          visible.find(({ symbolName }) => symbolName.includes('EURUSD')) ?? visible.toSorted((a, b) => rankOf(a) - rankOf(b))[0];
        return first?.symbolName as string | undefined;
      }),
    };
  }),
  withMethods((store) => {
    const getSymbol = (name: string): SymbolStoreItem | undefined => store.symbolsEntityMap()[name];
    return {
      getSymbol,
      getSymbolsById: (id: number) => store.symbolsEntities().filter(({ symbolId }) => symbolId === id),
      setSymbols: (instruments: readonly MappedInstrument[]): void =>
        patchState(store, setAllEntities(instruments.map(createSymbolStoreItem), symbols), { loadState: LoadState.Success }),
      setLoadState: (loadState: LoadState): void => patchState(store, { loadState }),
      selectSymbol: (selectedSymbol: string): void => patchState(store, { selectedSymbol }),
      reset: (): void => patchState(store, initialState, removeAllEntities(symbols)),

      updateSymbolBidAsk(name: string, { tickTime, bidAsk }: PriceUpdate): void {
        const item = getSymbol(name);
        if (!item || !isNewer(tickTime, item.tickTime)) return;
        item.tickTime = tickTime;
        if (!bidAsk) return;
        const [bid, ask] = bidAsk;
        item.bidAsk.set(bid && ask ? { bid: round(bid, item.noOfDecimals), ask: round(ask, item.noOfDecimals) } : undefined);
      },

      updateSymbolInitialState(name: string, { initStateTime, ...figures }: DailyUpdate): void {
        const item = getSymbol(name);
        if (!item || !isNewer(initStateTime, item.initStateTime)) return;
        item.initStateTime = initStateTime;
        for (const figure of ['todayOpen', 'previousClose', 'dailyHigh', 'dailyLow'] as const) {
          const value = figures[figure];
          if (value != null) item[figure].set(value);
        }
      },
    };
  }),
  withResetOnLogout(),
);
export type SymbolsStore = InstanceType<typeof SymbolsStore>;
