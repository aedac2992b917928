import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { Client } from '../clients/clients.ts';
import { Refusal } from '../gateway.ts';

const COST = 50;
const PRIZES = [0, 20, 50, 100, 250];

interface CoinAccount {
  clientOf(request: FastifyRequest): Client;
  /** Of the page's own session: the wheel itself is an outside popup. */
  visitorOf(request: FastifyRequest): Client | undefined;
  coinsOf(client: Client): number;
  book(client: Client, type: 'REDEEMED' | 'EARNED_NON_TRADING', coins: number, description: string): void;
}

/** A game for coins. The marketing service shows it, and the bonus provider runs it. */
export function wheel(app: FastifyInstance, { clientOf, visitorOf, coinsOf, book }: CoinAccount) {
  app.get('/pubapi/loyalty/v1/bonus-provider/v1/games', (request) => {
    clientOf(request);
    return {
      data: {
        games: [{ type: 'SPIN_THE_WHEEL', cost: COST }],
        eligibility: [{ accountType: { action: 'INCLUDE', options: ['standard', 'wv_zero', 'ultra_low_standard'] } }],
      },
    };
  });

  let spins = 0;
  app.post('/widgets/wheel', (request) => {
    const client = visitorOf(request);
    if (!client || coinsOf(client) < COST) throw new Refusal(403, 'insufficientWVCoinsError');
    book(client, 'REDEEMED', COST, 'Spin the wheel');
    const prize = PRIZES[(spins++ * 3 + 3) % PRIZES.length];
    if (prize) book(client, 'EARNED_NON_TRADING', prize, 'Won on the wheel');
    return { data: { prize } };
  });
}
