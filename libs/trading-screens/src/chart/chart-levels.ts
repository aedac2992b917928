import { Signal, computed, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import {
  CommandEnd,
  MarketOpenStateService,
  OpenPositionItem,
  OpenPositionsStore,
  OrderDirection,
  OrderObstacle,
  PendingOrderItem,
  PendingOrdersStore,
  SymbolStoreItem,
  SymbolsStore,
  TradeMode,
  TradingDesk,
  convertLotsToQuantity,
  findOrderObstacle,
  getProfitWithConversionRate,
} from '@wv/domains/shared/client-trading/data-access';
import { formatMoney } from '@wv/domains/shared/ui';
import { UserStore } from '@wv/domains/shared/user';
import { formatVolume } from '../figures/volume.pipe';
import { Level } from './level';

const TARGETS = [
  { target: 'takeProfit', tone: 'profit', text: 'chart_take_profit' },
  { target: 'stopLoss', tone: 'loss', text: 'chart_stop_loss' },
] as const;

/** Prices that the client may drag. */
interface Changes {
  price?: number;
  stopLoss?: number;
  takeProfit?: number;
}

interface Trade {
  tradeId: number;
  direction: OrderDirection;
  quantity: number;
  stopLoss: number | null;
  takeProfit: number | null;
}

/** The client's positions and orders in an instrument, with their targets, as lines for its chart. */
export function injectChartLevels(instrument: Signal<SymbolStoreItem | undefined>): Signal<readonly Level[]> {
  const [symbols, user, positions, orders] = [
    inject(SymbolsStore),
    inject(UserStore),
    inject(OpenPositionsStore),
    inject(PendingOrdersStore),
  ];
  const [desk, market, texts] = [inject(TradingDesk), inject(MarketOpenStateService), inject(TranslocoService)];
  const write = (amount: number) =>
    formatMoney(amount, user.accountCurrencyInfo().code, user.accountCurrencyDecimalDigits(), true);
  const nameOf = ({ direction, quantity }: Trade) => `${texts.translate(`side_${direction}`)} ${formatVolume(quantity)}`;

  /** The result of a trade that opens at one price and closes at another. */
  const resultOf = ({ symbolName, contractSize }: SymbolStoreItem, trade: Trade, from: number, to: number): string => {
    const units = convertLotsToQuantity(trade.quantity, contractSize);
    const { code } = user.accountCurrencyInfo();
    const result = getProfitWithConversionRate(symbolName, to, from, units, trade.direction, code, symbols);
    return result === undefined ? '' : `  ${write(result)}`;
  };

  const targetsOf = (
    item: SymbolStoreItem,
    trade: Trade,
    from: number,
    send: (changes: Changes) => Promise<CommandEnd>,
    findObstacle: (changes: Changes) => OrderObstacle | undefined,
  ): Level[] =>
    TARGETS.flatMap(({ target, tone, text }) => {
      const price = trade[target];
      if (!price) return [];
      return {
        id: `${trade.tradeId} ${target}`,
        price,
        tone,
        isDashed: true,
        describe: (at) => texts.translate(text) + resultOf(item, trade, from, at),
        findObstacle: (at) => findObstacle({ [target]: at }),
        move: (at) => send({ [target]: at }),
      };
    });

  const levelsOfPosition = (item: SymbolStoreItem, position: OpenPositionItem, account: number): Level[] => {
    const { tradeId: id, symbol, direction, openPrice } = position;
    const profit = position.profitChange();
    // What matters here are the sides of the market: a position may be changed where new ones may not be opened.
    const findObstacle = (changes: Changes) =>
      findOrderObstacle(
        { symbol, direction, volume: item.minVolume, ...changes },
        { instrument: { ...item, tradeMode: TradeMode.Full }, isMarketOpen: market.isMarketOpen(symbol) },
      );
    const send = async (changes: Changes) => {
      const end = await desk.changeTargets(account, { id, ...changes });
      if (end.end === 'done') positions.updateOpenPosition({ tradeId: id, ...changes });
      return end;
    };
    return [
      {
        id: `${id}`,
        price: openPrice,
        tone: 'position',
        isDashed: false,
        describe: () => `${nameOf(position)}  ${write(profit)}`,
      },
      ...targetsOf(item, position, openPrice, send, findObstacle),
    ];
  };

  const levelsOfOrder = (item: SymbolStoreItem, order: PendingOrderItem, account: number): Level[] => {
    const { tradeId: id, symbol, direction, type, placedPrice, expirationDate } = order;
    const findObstacle = (changes: Changes) =>
      findOrderObstacle(
        { symbol, direction, volume: item.minVolume, type, price: placedPrice, ...changes },
        { instrument: { ...item, tradeMode: TradeMode.Full }, isMarketOpen: true },
      );
    const send = async (changes: Changes) => {
      const end = await desk.changePendingOrder(account, id, changes);
      if (end.end === 'done')
        orders.updatePendingOrder({ orderId: id, price: placedPrice, orderExpiration: expirationDate ?? undefined, ...changes });
      return end;
    };
    return [
      {
        id: `${id}`,
        price: placedPrice,
        tone: 'position',
        isDashed: true,
        describe: () => `${nameOf(order)} ${texts.translate(`chart_${type}`)}`,
        findObstacle: (price) => findObstacle({ price }),
        move: (price) => send({ price }),
      },
      ...targetsOf(item, order, placedPrice, send, findObstacle),
    ];
  };

  return computed(() => {
    const [item, account] = [instrument(), user.tradingAccountId()];
    if (!item || !account) return [];
    return [
      ...orders.getPendingOrdersBySymbol(item.symbolName).flatMap((order) => levelsOfOrder(item, order, account)),
      ...positions.getOpenPositionsBySymbol(item.symbolName).flatMap((position) => levelsOfPosition(item, position, account)),
    ];
  });
}
