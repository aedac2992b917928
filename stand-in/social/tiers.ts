import type { FastifyInstance } from 'fastify';
import type { Client } from '../clients/clients.ts';
import { bodyOf, notFound } from '../gateway.ts';
import { ofEach } from '../of-each.ts';
import { iso } from '../trading/book.ts';
import { receivers } from '../trading/wallets.ts';
import type { World } from '../world.ts';
import type { Competition } from './competitions.ts';
import { PER_PAGE } from './live-ranks.ts';
import { refuse } from './refusals.ts';
import { requirementsOf } from './requirements.ts';
import type { Social } from './social.ts';

const plans = [
  { id: 't1', competition: '11', type: 'seven_day_showdown', title: 'Seven-day showdown' },
  { id: 't2', competition: '14', type: 'funded_account_manager', title: 'Funded account manager' },
];

/** An older kind of competition: clients take part in a tier with a trading account that they have. */
export class Tiers {
  /** With which account each client has joined which tier. */
  private readonly joinedBy = ofEach<Client, Map<string, number>>(() => new Map());

  of({ id: competition, state, startsAt, endsAt }: Competition, client: Client) {
    return plans
      .filter((plan) => plan.competition === competition)
      .map(({ id, type, title }) => ({
        id,
        type,
        title,
        status: state,
        startsAt: iso(startsAt),
        endsAt: iso(endsAt),
        useCustomTitle: false,
        joinedAccountLogin: this.joinedBy(client).get(id) ?? null,
      }));
  }

  has = (client: Client, tier: string): boolean => this.joinedBy(client).has(tier);

  join(client: Client, tier: string, login: number): void {
    this.joinedBy(client).set(tier, login);
  }
}

export function tierRoutes(app: FastifyInstance, base: string, world: World, { competitions, tiers }: Social): void {
  const { sessions } = world;
  const path = `${base}/tiered-competitions`;
  const tiered = plans.map(({ competition }) => competitions.find(competition));

  app.get(path, (request) => {
    const client = sessions.clientOf(request);
    return { data: tiered.map((each) => ({ ...competitions.record(each, client), tiers: tiers.of(each, client) })) };
  });
  app.get(`${path}/tiers`, (request) => {
    const client = sessions.clientOf(request);
    return { data: tiered.flatMap((each) => tiers.of(each, client)) };
  });
  app.get(`${path}/:id/leaderboard`, (request) => {
    const competition = competitions.find((request.params as { id: string }).id);
    const ranked = competitions.ranked(competition).filter((each) => each.hasTradingActivity);
    const competitors = ranked.slice(0, PER_PAGE).map((each) => competitions.row(competition, each));
    return { data: { competitors, topImprovers: competitors.slice(0, 3), dailyContestants: competitors.slice(0, 10) } };
  });
  for (const action of ['join', 'reset'] as const) {
    app.post(`${path}/tiers/:id/${action}`, (request) => {
      const client = sessions.clientOf(request);
      const plan = plans.find(({ id }) => id === (request.params as { id: string }).id);
      if (!plan) throw notFound();
      const requirements = requirementsOf(competitions.find(plan.competition), client, world);
      if (requirements.some(({ isPassed }) => !isPassed))
        throw refuse('AccountNotPassedRequirementsForJoinCompetitionTier', { requirements });
      if ((action === 'join') === tiers.has(client, plan.id))
        throw refuse(action === 'join' ? 'AlreadyJoined' : 'NotParticipating');
      if (action === 'join') {
        const account = receivers(client).find(({ id }) => id === bodyOf(request).login);
        if (!account) throw refuse('AccountNotFound');
        tiers.join(client, plan.id, account.id);
      }
      return { data: {} };
    });
  }
}
