import { type Order, type Pending, SIDES, type Targets } from './book.ts';
import { Refusal, badInput } from '../gateway.ts';
import type { Instrument } from '../market/instruments.ts';
import type { Market } from '../market/market.ts';

const isWhole = (value: number) => Math.abs(value - Math.round(value)) < 1e-6;
const isBetweenTicks = ({ tick }: Instrument, ...prices: (number | undefined)[]) =>
  !!tick && prices.some((price) => !isWhole((price ?? 0) / tick));
const leastDistance = ({ stopLevel, digits }: Instrument) => stopLevel / 10 ** digits;

/** What the gateway refuses, and under which name. */
export class Rules {
  private readonly market: Market;

  constructor(market: Market) {
    this.market = market;
  }

  checkMarket(instrument: Instrument): void {
    if (!this.market.isOpen(instrument)) throw new Refusal(400, 'marketClosed');
  }

  checkOrder({ instrument, direction, volume }: Order): void {
    const { tradeMode, visibility, minVolume, maxVolume, volumeStep } = instrument;
    const isOneWay = tradeMode === (direction === 'BUY' ? 'SHORT_ONLY' : 'LONG_ONLY');
    if (tradeMode === 'CLOSE_ONLY') throw new Refusal(400, 'closePositionsOnly');
    if (tradeMode === 'DISABLED' || isOneWay || visibility !== 'PUBLIC') throw new Refusal(400, 'tradingDisabled');
    if (volume > maxVolume) throw new Refusal(400, 'volumeLimitReached');
    if (volume < minVolume || !isWhole(volume / volumeStep)) {
      throw badInput({ volume: `At least ${minVolume} in steps of ${volumeStep}` });
    }
    this.checkMarket(instrument);
  }

  /** The part of a position to close, and what would be left of it. */
  checkPart({ instrument, volume: whole }: Order, volume: number): void {
    const rest = whole - volume;
    const { minVolume, volumeStep } = instrument;
    const leavesDust = !isWhole(rest / volumeStep) || (rest > 1e-6 && rest < minVolume);
    if (volume <= 0 || rest < -1e-6 || leavesDust) throw badInput({ volume: `Up to ${whole} in steps of ${volumeStep}` });
  }

  /** New targets have to be on the right side of the price at which the position would close, and not too near. */
  checkTargets({ instrument, direction }: Order, { stopLoss, takeProfit }: Partial<Targets>, price: number): void {
    const { sign } = SIDES[direction];
    if (isBetweenTicks(instrument, stopLoss, takeProfit)) throw new Refusal(400, 'invalidTargets');
    const isWrong = (distance: number) => distance <= 0 || distance < leastDistance(instrument);
    if ((stopLoss && isWrong(sign * (price - stopLoss))) || (takeProfit && isWrong(sign * (takeProfit - price)))) {
      throw new Refusal(400, 'invalidTargets');
    }
  }

  checkPending(order: Pending, now: number): void {
    const { instrument, direction, type, price, limitPrice, expires } = order;
    const market = this.market.quote(instrument)[SIDES[direction].open];
    const distance = waitsBelow(order) ? market - price : price - market;
    if (distance <= 0 || distance < leastDistance(instrument) || isBetweenTicks(instrument, price)) {
      throw new Refusal(400, 'invalidPrice');
    }
    const isStopLimit = type === 'STOP_LIMIT';
    if (isStopLimit && SIDES[direction].sign * (price - limitPrice) <= 0) throw new Refusal(400, 'invalidPrice');
    if (expires && expires <= now) throw badInput({ orderExpiration: 'It has passed already' });
    this.checkTargets(order, order, isStopLimit ? limitPrice : price);
  }
}

/** Whether an order waits for the price to fall: a limit to buy, or a stop to sell. */
export const waitsBelow = ({ type, direction }: Pending) => (type === 'LIMIT') === (direction === 'BUY');
