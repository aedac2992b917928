import { once } from 'node:events';
import { after } from 'node:test';
import { WebSocket } from 'ws';
import { PASSWORD } from './clients/clients.ts';
import { startStandIn } from './server.ts';

interface Call {
  body?: object;
  headers?: Record<string, string>;
}
interface Answer {
  status: number;
  // Tests look into answers freely.
  body: any; // eslint-disable-line ts/no-explicit-any
}

/** For tests: a running gateway, and what a browser would keep of it. */
export class Visitor {
  private readonly address: string;
  private cookie = '';
  token = '';
  account = '';

  constructor(address: string) {
    this.address = address;
  }

  async send(method: string, path: string, { body: sent, headers }: Call = {}): Promise<Answer> {
    const session = {
      ...(this.cookie && { cookie: this.cookie }),
      ...(this.token && { authorization: `Bearer ${this.token}` }),
      ...(this.account && { 'vz-trading-account-id': this.account }),
      ...(sent && !(sent instanceof FormData) && { 'content-type': 'application/json' }),
    };
    const answer = await fetch(this.address + path, {
      method,
      headers: { ...session, ...headers },
      body: sent instanceof FormData ? sent : sent && JSON.stringify(sent),
    });
    const cookie = answer.headers.get('set-cookie');
    if (cookie) this.cookie = cookie.split(';')[0];
    const body = await answer.json().catch(() => null); // a command may be answered with a word
    return { status: answer.status, body };
  }

  async logIn(name: string, headers?: Record<string, string>): Promise<Answer> {
    const body = { username: `${name}@example.com`, password: PASSWORD };
    const answer = await this.send('POST', '/pubapi/users/v1/authentication/login/email', { body, headers });
    this.enter(answer);
    if (this.token && !this.account) {
      // In the plain mode, a log-in doesn't name it.
      const { body: known } = await this.send('GET', '/pubapi/social-trading/v1/user');
      this.account = String(known.data.accounts[0]?.login ?? '');
    }
    return answer;
  }

  enter({ body }: Answer): void {
    this.token = body.data?.accessToken ?? '';
    this.account = String(body.data?.defaultTradingAccountId ?? '');
  }

  trade(method: string, path: string, body?: object, headers?: Record<string, string>): Promise<Answer> {
    return this.send(method, `/pubapi/trades/v1/${path}`, { body, headers });
  }

  /** The pushes of the client's accounts, as they come. */
  async listen() {
    const socket = new WebSocket(`${this.address.replace('http', 'ws')}/ticks`, { headers: { cookie: this.cookie } });
    const pushes: { type: string; payload: Record<string, unknown> }[] = [];
    socket.on('message', (data) => {
      const frame = JSON.parse(String(data));
      if (frame.type === 'message') pushes.push(frame.payload);
    });
    await once(socket, 'open');
    return { socket, pushes };
  }

  /** Another of the gateway's sockets; `next` answers the first frame that fits, and skips those before it. */
  async openSocket<Frame = Answer['body']>(path: string, read = (data: Buffer): Frame => JSON.parse(String(data))) {
    const socket = new WebSocket(this.address.replace('http', 'ws') + path, { headers: { cookie: this.cookie } });
    const frames: Frame[] = [];
    socket.on('message', (data: Buffer) => frames.push(read(data)));
    await once(socket, 'open');
    const next = async (fits: (frame: Frame) => boolean, patience = 5_000): Promise<Frame> => {
      for (let frame = frames.shift(); ; frame = frames.shift()) {
        if (frame === undefined) await once(socket, 'message', { signal: AbortSignal.timeout(patience) });
        else if (fits(frame)) return frame;
      }
    };
    return { socket, send: (frame: object) => socket.send(JSON.stringify(frame)), next };
  }
}

/** Starts a gateway for one test file and hands out visitors to it. */
export async function openGateway() {
  const { address, close } = await startStandIn({ port: 0 });
  after(close);
  return () => new Visitor(address);
}
