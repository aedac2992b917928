import { round } from '@qk/trading-math';
import { OrderDirection, resultOf } from '@wv/domains/shared/client-trading/data-access';
import type { ClosedCopiedPosition, CopiedPosition } from '../trading/copied-position';
import type { AggregatedPosition, ClosedPosition, Position } from '../trading/position';
import type { TradingSymbol } from './trading-symbol';
import { PositionMappers } from './position-mappers';

/** Enough for every volume and price: any others come from rounding errors. */
const DECIMALS = 8;

type Held = Omit<CopiedPosition, 'login' | 'direction'> & { direction: OrderDirection | null };

export function toOpenPosition(record: Held, symbol?: TradingSymbol): Position {
  const trade = { ...record, cmd: record.direction === OrderDirection.Buy ? 0 : 1, openDate: Date.parse(record.openDate) };
  return { ...PositionMappers.fromTradingToPosition(trade, symbol), subscriptionId: record.subscriptionId };
}

export function toClosedPosition(record: ClosedCopiedPosition, symbol?: TradingSymbol): ClosedPosition {
  const { openTime: openDate, closePrice, closeTime } = record;
  return { ...toOpenPosition({ ...record, openDate, profit: resultOf(record) }, symbol), closePrice, closeTime };
}

/** Purchases and sales stay apart: set against each other, they would hide what is open. */
export const aggregate = (positions: readonly Position[]): AggregatedPosition[] =>
  [...new Set(positions.map(sideOf))].map((side) => {
    const all = positions.filter((position) => sideOf(position) === side);
    const sum = (figureOf: (position: Position) => number) => all.reduce((total, position) => total + figureOf(position), 0);
    const volume = sum(({ volume }) => volume);
    return {
      symbol: all[0].symbol,
      type: all[0].type,
      positionsCount: all.length,
      volume: round(volume, DECIMALS),
      weightedPrice: round(sum(({ volume, openPrice }) => volume * openPrice) / volume, DECIMALS),
      profit: round(
        sum(({ profit }) => profit),
        DECIMALS,
      ),
      storage: round(
        sum(({ storage }) => storage),
        DECIMALS,
      ),
    };
  });

const sideOf = ({ symbol, type }: Position): string => `${type} ${symbol}`;
