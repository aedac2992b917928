import { type Signal, inject } from '@angular/core';
import { patchState, signalStore, type, withMethods } from '@ngrx/signals';
import { addEntity, entityConfig, removeAllEntities, removeEntity, setAllEntities, updateEntity } from '@ngrx/signals/entities';
import { LoadState } from '@wv/core/data-access';
import { activeAccount, withClientEntities, withClientState } from '@wv/domains/shared/data-access';
import { withLoadState } from '../loading/with-load-state';
import { getCurrentPrice } from '../math/sides';
import type { ModifiedPendingOrder, PendingOrder } from '../records/orders';
import { SymbolsStore } from '../symbols/symbols.store';

export interface PendingOrderItem extends PendingOrder {
  /** The price at which it would open now. */
  readonly currentPriceChange: Signal<string>;
  /** While it is being cancelled. */
  loading: boolean;
}

const orders = entityConfig({
  entity: type<PendingOrderItem>(),
  collection: 'pendingOrders',
  selectId: ({ tradeId }) => tradeId,
});

interface PendingOrdersState {
  isPlacingOrder: boolean;
  isModifyingOrder: boolean;
  isCancelingOrder: boolean;
  loadState: LoadState | undefined;
}
const initialState: PendingOrdersState = {
  isPlacingOrder: false,
  isModifyingOrder: false,
  isCancelingOrder: false,
  loadState: undefined,
};

/** The orders of the active account that wait for their price. */
export const PendingOrdersStore = signalStore(
  { providedIn: 'root' },
  withClientState(initialState, activeAccount),
  withClientEntities(orders, activeAccount),
  withLoadState(),
  withMethods((store, symbols = inject(SymbolsStore)) => {
    const createItem = (record: PendingOrder): PendingOrderItem => ({
      ...record,
      currentPriceChange: getCurrentPrice(record.symbol, record.direction, symbols),
      loading: store.pendingOrdersEntityMap()[record.tradeId]?.loading ?? false,
    });
    return {
      getPendingOrdersBySymbol: (name: string) => store.pendingOrdersEntities().filter(({ symbol }) => symbol === name),
      getPendingOrderById: (tradeId: number): PendingOrderItem | undefined => store.pendingOrdersEntityMap()[tradeId],

      setPendingOrders: (records: readonly PendingOrder[]): void =>
        patchState(store, setAllEntities(records.map(createItem), orders), { loadState: LoadState.Success }),
      addPendingOrder: (record: PendingOrder): void => patchState(store, addEntity(createItem(record), orders)),
      /** Fields that the change names without a value are removed from the order; a target of 0 means none. */
      updatePendingOrder({ orderId: id, price, orderExpiration, ...targets }: ModifiedPendingOrder): void {
        const changes: Partial<PendingOrder> = { placedPrice: price, expirationDate: orderExpiration ?? null };
        for (const target of ['stopLoss', 'takeProfit'] as const)
          if (target in targets) changes[target] = targets[target] || null;
        patchState(store, updateEntity({ id, changes }, orders));
      },
      removePendingOrder: (tradeId: number): void => patchState(store, removeEntity(tradeId, orders)),

      setPlacingOrder: (isPlacingOrder: boolean): void => patchState(store, { isPlacingOrder }),
      setUpdatingPendingOrder: (isModifyingOrder: boolean): void => patchState(store, { isModifyingOrder }),
      setCancelingOrder: (id: number, isCancelingOrder: boolean): void =>
        patchState(store, { isCancelingOrder }, updateEntity({ id, changes: { loading: isCancelingOrder } }, orders)),
      reset: (): void => patchState(store, initialState, removeAllEntities(orders)),
    };
  }),
);
export type PendingOrdersStore = InstanceType<typeof PendingOrdersStore>;
