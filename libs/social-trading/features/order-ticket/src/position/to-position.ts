import { type SymbolStoreItem, OrderDirection } from '@wv/domains/shared/client-trading/data-access';
import { type Position, StTradeSide } from '@wv/social-trading/core/trading';
import type { EditablePosition } from './editable-position';

/** As position cards show it, with the volume in lots. */
export function toPosition(held: EditablePosition, instrument: SymbolStoreItem | undefined, isMarketOpen: boolean): Position {
  return {
    ...{ id: held.tradeId, symbol: held.symbol, volume: held.quantity, openPrice: held.openPrice, openTime: held.openDate },
    ...{ type: held.direction === OrderDirection.Buy ? StTradeSide.BUY : StTradeSide.SELL },
    ...{ profit: held.liveProfit(), profitInUsd: held.liveProfit(), storage: held.swap },
    ...{ tp: held.takeProfit ?? 0, sl: held.stopLoss ?? 0, livePrice: held.closingPrice(), marketIsClosed: !isMarketOpen },
    ...{ strategyId: null, strategyName: held.strategyName ?? null, subscriptionId: null },
    ...(instrument && { digits: instrument.noOfDecimals, cleanName: instrument.symbolDisplayName }),
  };
}
