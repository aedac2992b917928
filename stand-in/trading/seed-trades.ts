import { type Direction, SIDES, rounded } from './book.ts';
import type { Client } from '../clients/clients.ts';
import { type Clock, DAY, HOUR, MINUTE } from '../clock.ts';
import type { Dealing } from './dealing.ts';
import type { Market } from '../market/market.ts';

type Trade = [
  symbol: string,
  direction: Direction,
  volume: number,
  /** Gain at the start, as a share of the price. */ gain: number,
  hours: number,
];

/** What is open at the start, by account. */
const open: Record<number, Trade[]> = {
  50128841: [
    ['EURUSD', 'BUY', 0.5, 0.0011, 5],
    ['XAUUSD', 'SELL', 0.1, -0.0013, 6],
    ['US500', 'BUY', 1, 0.0043, 50],
    ['GBPJPY', 'SELL', 0.2, 0.0015, 55],
  ],
  50131077: [['XAUUSD', 'BUY', 0.05, 0.002, 20]],
  90012233: [['BTCUSD', 'BUY', 0.2, -0.004, 30]],
  50140001: [['USDJPY', 'BUY', 0.3, 0.0008, 9]],
  50240003: [
    ['EURUSD', 'BUY', 0.2, 0.0016, 9],
    ['USDJPY', 'SELL', 0.1, -0.0012, 31],
  ],
  50250001: [['EURUSD', 'BUY', 4, -0.0001, 2]],
};
const closed: Trade[] = [
  ['XAUUSD', 'SELL', 0.1, -0.006, 3],
  ['EURUSD', 'BUY', 0.3, 0.0014, 4],
  ['US100', 'BUY', 1, 0.0034, 30],
  ['USDCAD', 'SELL', 0.4, 0.0026, 52],
  ['GER40', 'SELL', 0.5, -0.0021, 76],
];
/** Accounts with a history, and how many rounds of the closed trades it holds. */
const histories: Record<number, number> = { 50128841: 24, 90012233: 3, 50140001: 2, 50240003: 6 };

/** Gives the accounts of the test users a past. */
export function seedTrades(clients: readonly Client[], clock: Clock, market: Market, dealing: Dealing): void {
  const now = clock.now();
  const instrument = (name: string) => {
    const found = market.instruments.get(name);
    if (!found) throw new Error(`There is no instrument ${name}`);
    return found;
  };

  for (const client of clients) {
    for (const account of client.accounts) {
      const book = dealing.open(client, account);
      const trade = ([symbol, direction, volume, gain, hours]: Trade) => {
        const traded = instrument(symbol);
        const price = market.quote(traded)[SIDES[direction].close];
        const openPrice = market.round(traded, price * (1 - SIDES[direction].sign * gain));
        const order = { instrument: traded, direction, volume, comment: '', stopLoss: 0, takeProfit: 0 };
        const held = dealing.money.marginFor(book, order, openPrice);
        return { ...order, ...held, id: dealing.nextId(), openTime: now - hours * HOUR, openPrice, swap: 0, price };
      };
      for (const { price: _, ...position } of (open[account.id] ?? []).map(trade)) book.positions.set(position.id, position);

      for (let round = 0; round < (histories[account.id] ?? 0); round++) {
        for (const { price, openTime, ...past } of closed.map(trade)) {
          const closeTime = openTime - round * 4 * DAY;
          const profit = dealing.money.profit(book, { ...past, openTime });
          const times = { openTime: closeTime - (90 + round) * MINUTE, closeTime, closePrice: price };
          book.deals.push({
            ...past,
            ...times,
            id: dealing.nextId(),
            positionId: past.id,
            ...(profit < 0 ? { type: 'STOP', reason: 'STOP_LOSS' } : { type: 'MARKET', reason: 'CLIENT' }),
            profit,
          });
        }
      }
    }
  }

  // Two orders that wait, and targets for two of the positions.
  const book = dealing.books.get(50128841);
  if (!book) return;
  const [euro, gold] = [...book.positions.values()];
  const near = (price: number, share: number, digits: number) => rounded(price * (1 + share), digits);
  Object.assign(euro, { stopLoss: near(euro.openPrice, -0.006, 5), takeProfit: near(euro.openPrice, 0.012, 5) });
  Object.assign(gold, { stopLoss: near(gold.openPrice, 0.02, 2), takeProfit: near(gold.openPrice, -0.03, 2) });
  for (const [symbol, direction, share] of [
    ['EURUSD', 'BUY', -0.008],
    ['US500', 'SELL', 0.015],
  ] as const) {
    const traded = instrument(symbol);
    const price = near(market.quote(traded).bid, share, traded.digits);
    const id = dealing.nextId();
    const order = { instrument: traded, direction, volume: 0.5, comment: '', stopLoss: 0, takeProfit: 0 };
    book.orders.set(id, { ...order, id, type: 'LIMIT', price, limitPrice: 0, placedTime: now - 7 * HOUR, expires: null });
  }
}
