import type { Account, Client } from '../clients/clients.ts';
import type { Instrument } from '../market/instruments.ts';

export type Direction = 'BUY' | 'SELL';
type PendingType = 'STOP' | 'LIMIT' | 'STOP_LIMIT';

export interface Targets {
  /** 0 for none. */
  stopLoss: number;
  takeProfit: number;
}

export interface Order extends Targets {
  instrument: Instrument;
  direction: Direction;
  volume: number;
  comment: string;
}

export interface Position extends Order {
  id: number;
  openTime: number;
  openPrice: number;
  swap: number;
  /** Held back while the position is open, in the account's currency. */
  margin: number;
  marginRate: number;
}

export interface Pending extends Order {
  id: number;
  type: PendingType;
  price: number;
  /** For a stop-limit order: the price of the limit order that it becomes. */
  limitPrice: number;
  placedTime: number;
  expires: number | null;
}

/** Who closed a position: the client, or the gateway, and why. */
export type ClosingReason = 'CLIENT' | 'STOP_LOSS' | 'TAKE_PROFIT' | 'STOP_OUT';

export interface Deal extends Order {
  id: number;
  positionId: number;
  type: 'MARKET' | 'LIMIT' | 'STOP' | 'CLOSE_BY';
  reason: ClosingReason;
  openTime: number;
  openPrice: number;
  closeTime: number;
  closePrice: number;
  profit: number;
  swap: number;
}

/** A trading account with all that is open on it. */
export interface Book {
  client: Client;
  account: Account;
  positions: Map<number, Position>;
  orders: Map<number, Pending>;
  deals: Deal[];
  called: boolean;
}

/** Bought at the higher price, sold at the lower one. */
export const SIDES = { BUY: { open: 'ask', close: 'bid', sign: 1 }, SELL: { open: 'bid', close: 'ask', sign: -1 } } as const;

export const rounded = (value: number, digits: number) => Math.round(value * 10 ** digits) / 10 ** digits;
export const iso = (time: number) => new Date(time).toISOString();

export const positionRecord = ({ account }: { account: Pick<Account, 'id'> }, position: Position, profit: number) => ({
  login: account.id,
  tradeId: position.id,
  cmd: position.direction === 'BUY' ? 0 : 1,
  symbol: position.instrument.name,
  quantity: position.volume,
  openDate: iso(position.openTime),
  openPrice: position.openPrice,
  stopLoss: position.stopLoss || null,
  takeProfit: position.takeProfit || null,
  swap: position.swap,
  profit,
  marginRate: position.marginRate,
  comment: position.comment,
  direction: position.direction,
});

export const pendingRecord = ({ account }: Book, order: Pending) => ({
  login: account.id,
  tradeId: order.id,
  type: order.type,
  symbol: order.instrument.name,
  quantity: order.volume,
  placedDate: iso(order.placedTime),
  placedPrice: order.price,
  stopLoss: order.stopLoss || null,
  takeProfit: order.takeProfit || null,
  expirationDate: order.expires && iso(order.expires),
  comment: order.comment,
  direction: order.direction,
});

/** For each lot, in the account's currency. */
export const commissionPerLot = ({ plan }: Account): number => (plan === 'WV_ZERO' ? 7 : 0);

export const commissionOf = ({ account }: Book, { volume }: Order): number =>
  rounded(-volume * commissionPerLot(account), account.decimals);

export const dealRecord = (book: Book, deal: Deal) => ({
  tradeId: deal.id,
  positionId: deal.positionId,
  tradingAccountId: book.account.id,
  type: deal.type,
  reason: deal.reason,
  quantity: deal.volume,
  symbol: deal.instrument.name,
  openTime: iso(deal.openTime),
  closeTime: iso(deal.closeTime),
  comment: deal.comment,
  digits: deal.instrument.digits,
  openPrice: deal.openPrice,
  closePrice: deal.closePrice,
  profit: deal.profit,
  commission: commissionOf(book, deal),
  stopLoss: deal.stopLoss,
  takeProfit: deal.takeProfit,
  swap: deal.swap,
  direction: deal.direction,
});
