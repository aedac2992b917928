import type { FastifyInstance, FastifyRequest } from 'fastify';
import { doOnce } from '../once.ts';
import { type Book, iso } from '../trading/book.ts';
import type { World } from '../world.ts';
import { openedRecord } from './accounts.ts';
import { DUEL } from './competition-list.ts';
import { refuse } from './refusals.ts';
import { requirementsOf } from './requirements.ts';
import type { Social } from './social.ts';

/** Competitions to choose from, and taking part in them. */
export function competitionRoutes(app: FastifyInstance, base: string, world: World, { competitions, tiers }: Social): void {
  const { clock, sessions } = world;
  const once = doOnce();
  const path = `${base}/social-competitions`;
  const asked = (request: FastifyRequest) => competitions.find((request.params as { id: string }).id);

  app.get(path, (request) => {
    const client = sessions.clientOf(request);
    const shown = competitions.all.filter((each) => !each.isDuel || competitions.entryOf(each, client));
    return { data: shown.map((each) => ({ ...competitions.record(each, client), tiers: tiers.of(each, client) })) };
  });
  app.get(`${path}/:id`, (request) => {
    const client = sessions.clientOf(request);
    const competition = asked(request);
    const requirements = requirementsOf(competition, client, world);
    return { data: { ...competitions.record(competition, client), tiers: tiers.of(competition, client), requirements } };
  });
  app.post(`${path}/:id/join`, (request) => {
    const client = sessions.clientOf(request);
    return once(client, request, () => {
      const competition = asked(request);
      if (competition.type === 'oneVsOne') throw refuse('OpponentNeeded');
      competitions.checkEntry(competition, client);
      const { book } = competitions.join(competition, client);
      return {
        data: { ...openedRecord(sessions.replaceTokens(request), (book as Book).account), competitionId: competition.id },
      };
    });
  });
  app.post(`${path}/:id/match`, (request) => {
    const client = sessions.clientOf(request);
    return once(client, request, () => {
      const competition = asked(request);
      if (competition.type !== 'oneVsOne') throw refuse('NoDuel');
      competitions.checkEntry(competition, client);
      const { id, since } = competitions.duels.match(competition, client);
      return { data: { competitionQueueId: id, competitionId: competition.id, expiresAt: iso(since + DUEL.wait) } };
    });
  });
  app.post(`${path}/:id/rebuy`, (request) => {
    const client = sessions.clientOf(request);
    return once(client, request, () => {
      const competition = asked(request);
      const entry = competitions.entryOf(competition, client);
      if (entry?.status !== 'Kicked' || competition.state !== 'inProgress') throw refuse('RebuyNotPossible');
      competitions.buyInAgain(competition, entry);
      return {
        data: { ...openedRecord(sessions.replaceTokens(request), (entry.book as Book).account), competitionId: competition.id },
      };
    });
  });
  // For tests: ends a competition at once.
  app.post('/stand-in/competitions/:id/end', (request) => {
    const competition = asked(request);
    competition.endsAt = Math.min(competition.endsAt, clock.now());
    if (competition.state !== 'ended') competitions.end(competition);
    return { data: {} };
  });
}
