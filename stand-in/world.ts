import { type Client, seedClients } from './clients.ts';
import { Clock } from './clock.ts';
import { Market } from './market.ts';
import { Sessions } from './sessions.ts';
import { Sockets } from './sockets.ts';

export interface Mail {
  to: string;
  subject: string;
  text: string;
}

/** All that the areas of one running gateway share. */
export class World {
  readonly clock = new Clock();
  readonly clients: Client[] = seedClients();
  readonly sessions = new Sessions(this.clock);
  readonly market = new Market(this.clock);
  readonly sockets = new Sockets(this.clock, this.market, this.sessions);
  /** What the gateway would have sent by e-mail or text message. */
  readonly mails: Mail[] = [];
}
