import type { Client } from '../clients/clients.ts';
import { iso } from '../trading/book.ts';
import type { World } from '../world.ts';
import { DUEL } from './competition-list.ts';
import type { Competition, Competitions } from './competitions.ts';
import type { LiveSocket } from './live-socket.ts';

interface Waiting {
  id: string;
  client: Client;
  competition: Competition;
  since: number;
}

/** Those who wait for an opponent, and the duels that they get. */
export class Duels {
  private readonly world: World;
  private readonly live: LiveSocket;
  private readonly competitions: Competitions;
  private waiting: Waiting[] = [];
  private begun = 0;
  private queued = 0;
  /** For tests of duels in which nobody answers. */
  private isAnybodyThere = true;

  constructor(world: World, live: LiveSocket, competitions: Competitions) {
    this.world = world;
    this.live = live;
    this.competitions = competitions;
    world.switches.set('opponents', (opponents) => (this.isAnybodyThere = opponents !== 'nobody'));
  }

  waits = (competition: Competition, client: Client): Waiting | undefined =>
    this.waiting.find((each) => each.client === client && each.competition === competition);

  /** Waits for an opponent, who may be another client. */
  match(competition: Competition, client: Client): Waiting {
    this.competitions.pay(client, competition, 'Join');
    const waiting = { id: `q${++this.queued}`, client, competition, since: this.world.clock.now() };
    this.waiting.push(waiting);
    return waiting;
  }

  beat(): void {
    const now = this.world.clock.now();
    for (const waiting of [...this.waiting]) {
      // An earlier one may have met this one just now.
      if (!this.waiting.includes(waiting)) continue;
      const other = this.waiting.find((each) => each !== waiting && each.competition === waiting.competition);
      if (other) this.begin([waiting, other]);
      else if (this.isAnybodyThere && now - waiting.since >= DUEL.foundAfter) this.begin([waiting]);
      else if (now - waiting.since >= DUEL.wait) this.giveUp(waiting);
    }
  }

  private begin(pair: Waiting[]): void {
    this.waiting = this.waiting.filter((each) => !pair.includes(each));
    const [{ competition }] = pair;
    const duel = this.competitions.open({ ...competition, id: `${competition.id}-${++this.begun}`, rivals: 2 - pair.length });
    for (const { client } of pair) this.competitions.enter(duel, client);
    for (const waiting of pair) this.tell(waiting, 'OVOM', { newCompetitionId: duel.id });
  }

  private giveUp(waiting: Waiting): void {
    this.waiting = this.waiting.filter((each) => each !== waiting);
    const { client, competition } = waiting;
    const { id, fee, title } = competition;
    const about = { type: 'COMPETITIONS', details: `Entry fee back, ${title}`, comment: `EXP08 Comp Refund #${id}` };
    this.world.wallets.move(client, fee, about);
    this.tell(waiting, 'OVOE', { expiredAt: iso(this.world.clock.now()) });
  }

  private tell({ id: competitionQueueId, client, competition }: Waiting, code: 'OVOM' | 'OVOE', more: object): void {
    const { profileId } = client;
    this.live.push(`profile.${profileId}`, code, { profileId, competitionId: competition.id, competitionQueueId, ...more });
  }
}
