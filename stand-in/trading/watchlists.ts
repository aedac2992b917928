import type { FastifyRequest } from 'fastify';
import type { Client } from '../clients/clients.ts';
import { type Area, Refusal, badInput, bodyOf, notFound, readNumber, readText } from '../gateway.ts';
import { ofEach } from '../of-each.ts';

const base = '/pubapi/trades';
const MOST_SYMBOLS = 100;
const MOST_CUSTOM = 4;
const TOP = 40;

interface Watchlist {
  id: number;
  name: string;
  watchlistType: string;
  enabled: boolean;
  symbolIds: number[];
}

const isOwn = ({ watchlistType }: Watchlist) => watchlistType === 'CUSTOM' || watchlistType === 'MY_WATCHLIST';

/** The client's watchlists: the broker's by asset class, and own ones. */
export const watchlists: Area = (app, { market, sessions }) => {
  let lastId = 100;

  const instruments = [...market.instruments.values()].filter(({ visibility }) => visibility === 'PUBLIC');
  const ids = (names: string[]) => names.flatMap((name) => market.instruments.get(name)?.id ?? []);
  const change = (instrument: (typeof instruments)[number]) => market.quote(instrument).bid / market.previousClose(instrument);

  const symbolsOf: Record<string, () => number[]> = {
    MY_WATCHLIST: () => ids(['EURUSD', 'GBPUSD', 'USDJPY', 'XAUUSD', 'US500', 'GER40', 'AUDUSD', 'BTCUSD', 'USOIL']),
    POPULAR: () => ids(['EURUSD', 'XAUUSD', 'US100', 'BTCUSD', 'GBPJPY', 'AAPL', 'NVDA', 'TSLA', 'USOIL', 'ETHUSD']),
    TOP_GAINERS: () => byChange().slice(0, TOP),
    TOP_LOSERS: () => byChange().reverse().slice(0, TOP),
    COMMODITIES: () => ofClass('COMMODITIES', 'ENERGIES', 'PRECIOUS_METALS'),
  };
  const ofClass = (...classes: string[]) =>
    instruments
      .filter(({ assetClass }) => classes.includes(assetClass))
      .map(({ id }) => id)
      .slice(0, 60);
  const byChange = () => {
    const shares = instruments.filter(({ assetClass, id }) => assetClass !== 'STOCKS' || id % 8 === 0);
    return shares
      .map((each) => [each.id, change(each)])
      .sort(([, a], [, b]) => b - a)
      .map(([id]) => id);
  };
  const names = {
    MY_WATCHLIST: 'My watchlist',
    POPULAR: 'Popular',
    FOREX: 'Forex',
    COMMODITIES: 'Commodities',
    EQUITY_INDICES: 'Equity indices',
    CRYPTOCURRENCIES: 'Cryptocurrencies',
    STOCKS: 'Stocks',
    TURBO_STOCKS: 'Turbo stocks',
    THEMATIC_INDICES: 'Thematic indices',
    SHARES: 'Shares',
    TOP_GAINERS: 'Top gainers',
    TOP_LOSERS: 'Top losers',
  };

  const listsBy = ofEach((_client: Client) =>
    Object.entries(names).map(([watchlistType, name], at): Watchlist => {
      const symbolIds = (symbolsOf[watchlistType] ?? (() => ofClass(watchlistType)))();
      return { id: at + 1, name, watchlistType, enabled: watchlistType !== 'SHARES', symbolIds };
    }),
  );
  const listsOf = (request: FastifyRequest) => listsBy(sessions.clientOf(request));
  const listOf = (request: FastifyRequest): Watchlist => {
    const list = listsOf(request).find(({ id }) => id === Number((request.params as { id: string }).id));
    if (!list) throw notFound();
    return list;
  };
  const ownListOf = (request: FastifyRequest): Watchlist => {
    const list = listOf(request);
    if (!isOwn(list)) throw new Refusal(403, 'unauthorized');
    return list;
  };
  /** The same things in a new order: nothing may get lost on the way. */
  const readOrder = (request: FastifyRequest, name: string, known: number[]): number[] => {
    const order = bodyOf(request)[name];
    const isSame = Array.isArray(order) && order.length === known.length && known.every((id) => order.includes(id));
    if (!isSame) throw badInput({ [name]: 'Every number once' });
    return order;
  };
  const recordOf = (list: Watchlist) => ({
    ...list,
    allowEnableDisable: list.watchlistType !== 'MY_WATCHLIST',
    allowDelete: list.watchlistType === 'CUSTOM',
    allowRename: list.watchlistType === 'CUSTOM',
    allowModifySymbols: isOwn(list),
    allowReorderSymbols: isOwn(list),
  });

  app.get(`${base}/v4/watchlists`, (request) => ({ data: listsOf(request).map(recordOf) }));
  app.post(`${base}/v2/watchlists`, (request) => {
    const lists = listsOf(request);
    if (lists.filter(({ watchlistType }) => watchlistType === 'CUSTOM').length >= MOST_CUSTOM)
      throw new Refusal(400, 'watchlistsMaxNumberExceeded');
    const list = { id: ++lastId, name: readText(bodyOf(request), 'name'), watchlistType: 'CUSTOM', enabled: true, symbolIds: [] };
    lists.unshift(list);
    return { data: recordOf(list) };
  });
  app.put(`${base}/v1/watchlists/order`, (request) => {
    const lists = listsOf(request);
    const order = readOrder(
      request,
      'watchlistIds',
      lists.map(({ id }) => id),
    );
    lists.sort((a, b) => order.indexOf(a.id) - order.indexOf(b.id));
    return { data: {} };
  });
  app.patch(`${base}/v1/watchlists/:id`, (request) => {
    const body = bodyOf(request);
    const list = 'name' in body ? ownListOf(request) : listOf(request);
    if ('name' in body) list.name = readText(body, 'name');
    if (typeof body.enabled === 'boolean') list.enabled = body.enabled;
    return { data: recordOf(list) };
  });
  app.delete(`${base}/v1/watchlists/:id`, (request) => {
    const list = ownListOf(request);
    if (list.watchlistType !== 'CUSTOM') throw new Refusal(403, 'unauthorized');
    const lists = listsOf(request);
    lists.splice(lists.indexOf(list), 1);
    return { data: {} };
  });

  app.put(`${base}/v1/watchlists/:id/symbols/order`, (request) => {
    const list = ownListOf(request);
    list.symbolIds = readOrder(request, 'symbolIds', list.symbolIds);
    return { data: {} };
  });
  app.post(`${base}/v1/watchlists/:id/symbols`, (request) => {
    const list = ownListOf(request);
    const id = readNumber(bodyOf(request), 'symbol', (symbol) => instruments.some((each) => each.id === symbol));
    if (list.symbolIds.includes(id)) return { data: {} };
    if (list.symbolIds.length >= MOST_SYMBOLS) throw new Refusal(400, 'symbolMaxNumberExceeded');
    list.symbolIds.push(id);
    return { data: {} };
  });
  app.delete(`${base}/v1/watchlists/:id/symbols/:symbolId`, (request) => {
    const list = ownListOf(request);
    const symbolId = Number((request.params as { symbolId: string }).symbolId);
    list.symbolIds = list.symbolIds.filter((id) => id !== symbolId);
    return { data: {} };
  });
};
