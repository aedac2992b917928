import { type Client, seedClients } from './clients/clients.ts';
import { Clock } from './clock.ts';
import { Dealing } from './trading/dealing.ts';
import { Devices } from './clients/devices.ts';
import { Market } from './market/market.ts';
import { PushDevices } from './content/push.ts';
import { seedTrades } from './trading/seed-trades.ts';
import { Sessions } from './clients/sessions.ts';
import { Sockets } from './sockets.ts';
import { Wallets } from './trading/wallets.ts';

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
  readonly devices = new Devices(this.clock);
  readonly market = new Market(this.clock);
  readonly sockets = new Sockets(this.clock, this.market, this.sessions);
  readonly wallets = new Wallets(this.clock);
  readonly dealing = new Dealing(this.clock, this.market, this.sockets);
  /** What the gateway would have sent by e-mail or text message. */
  readonly mails: Mail[] = [];
  readonly pushDevices = new PushDevices();
  /** Moods of single areas by their name; each is called with what a test asks for, or with nothing when all moods end. */
  readonly switches = new Map<string, (mood?: unknown) => void>();
  /** What runs by itself, a few times a second. */
  readonly routines: (() => void)[] = [() => this.dealing.beat()];
  readonly catalogueSize: number;

  constructor(catalogueSize = Infinity) {
    this.catalogueSize = catalogueSize;
    seedTrades(this.clients, this.clock, this.market, this.dealing);
  }

  beat(): void {
    for (const routine of this.routines) routine();
  }
}
