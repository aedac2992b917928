import type { FastifyRequest } from 'fastify';
import type { Client } from '../clients/clients.ts';
import { type Area, Refusal, badInput, bodyOf, notFound, readNumber, readText } from '../gateway.ts';
import { ofEach } from '../of-each.ts';
import type { Instrument } from '../market/instruments.ts';

const base = '/pubapi/trades/v1/price-alerts';
const MOST_ALERTS = 20;

interface Alert {
  id: number;
  /** BUY watches the ask, SELL the bid. */
  direction: 'BUY' | 'SELL';
  symbol: string;
  price: number;
  comment: string | null;
  time: string;
}

/** Alerts that tell the client when a price is reached. Each fires once and is then gone. */
export const priceAlerts: Area = (app, { clients, clock, market, routines, sessions, sockets }) => {
  const setBy = ofEach<Client, Map<number, Alert & { instrument: Instrument; rises: boolean }>>(() => new Map());
  const alertsOf = (request: FastifyRequest) => setBy(sessions.clientOf(request));
  let lastId = 0;

  const priceOf = (instrument: Instrument, direction: Alert['direction']) =>
    market.quote(instrument)[direction === 'BUY' ? 'ask' : 'bid'];
  const recordOf = ({ id, direction, symbol, price, comment, time }: Alert): Alert => ({
    id,
    direction,
    symbol,
    price,
    comment,
    time,
  });

  const save = (request: FastifyRequest, id: number) => {
    const alerts = alertsOf(request);
    const body = bodyOf(request);
    const symbol = readText(body, 'symbol');
    const instrument = market.instruments.get(symbol);
    if (!instrument) throw badInput({ symbol: 'There is no such instrument' });
    const price = readNumber(body, 'price', (value) => value > 0);
    const direction = body.direction === 'BUY' ? 'BUY' : 'SELL';
    const isSame = (alert: Alert) =>
      alert.id !== id && alert.symbol === symbol && alert.price === price && alert.direction === direction;
    if ([...alerts.values()].some(isSame)) throw new Refusal(400, 'duplicateAlert');
    const comment = typeof body.comment === 'string' ? body.comment : null;
    const alert = { id, direction, symbol, price, comment, time: new Date(clock.now()).toISOString() } as const;
    alerts.set(id, { ...alert, instrument, rises: price > priceOf(instrument, direction) });
    return { data: alert };
  };
  const idOf = (request: FastifyRequest) => {
    const id = Number((request.params as { id: string }).id);
    if (!alertsOf(request).has(id)) throw notFound();
    return id;
  };

  app.get(base, (request) => ({ data: [...alertsOf(request).values()].map(recordOf) }));
  app.post(base, (request) => {
    if (alertsOf(request).size >= MOST_ALERTS) throw new Refusal(400, 'accountLimitReached');
    return save(request, ++lastId);
  });
  app.put(`${base}/:id`, (request) => save(request, idOf(request)));
  app.delete(`${base}/:id`, (request) => {
    alertsOf(request).delete(idOf(request));
    return { data: {} };
  });
  app.delete(base, (request) => {
    alertsOf(request).clear();
    return { data: {} };
  });

  routines.push(() => {
    for (const client of clients) {
      const alerts = setBy(client);
      for (const alert of alerts.values()) {
        const price = priceOf(alert.instrument, alert.direction);
        if (alert.rises ? price < alert.price : price > alert.price) continue;
        alerts.delete(alert.id);
        sockets.push(client, 'priceAlert', recordOf(alert));
      }
    }
  });
};
