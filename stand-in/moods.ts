import type { FastifyRequest } from 'fastify';
import { setTimeout as wait } from 'node:timers/promises';
import { type Area, type Reason, Refusal, badInput, bodyOf } from './gateway.ts';

/** How the gateway treats some requests on purpose. */
interface Mood {
  /** The beginning of the paths that it concerns; "/" for all. */
  path: string;
  method?: string;
  /** Only requests of this client. */
  email?: string;
  /** Refuses with this status, and with `type`, `reason` and `payload` in the body. */
  status?: number;
  type?: string;
  reason?: Reason[];
  payload?: unknown;
  /** The whole answer, in place of the real one; no work is done. */
  answer?: unknown;
  /** Waits so many ms before it does anything. */
  delay?: number;
  /** Does its work at once and answers so many ms later. */
  late?: number;
  /** Breaks the line in place of an answer: before the work is done, or after it. */
  lost?: 'undone' | 'done';
  /** Ends after so many requests. */
  times?: number;
  /** Ends after so many ms. */
  for?: number;
}

/** A request as the gateway remembers it, with the account and the reference that it named. */
export interface Received {
  method: string;
  url: string;
  status: number;
  account?: string;
  reference?: string;
}

const TYPES: Record<number, string> = {
  401: 'unauthorized',
  403: 'unauthorized',
  404: 'notFoundEndpoint',
  503: 'serviceUnavailable',
};
const KEPT_REQUESTS = 2000;

/** What tests can ask for: refusals, delays, lost answers, a broken socket, a wrong clock, and the requests received. */
export const moods: Area = (app, { clock, sessions, sockets, switches }) => {
  let current: (Mood & { ends: number })[] = [];
  const met = new WeakMap<FastifyRequest, Mood>();
  const seen: Received[] = [];

  const moodFor = (request: FastifyRequest) => {
    const now = performance.now();
    current = current.filter(({ ends, times }) => ends > now && times !== 0);
    const mood = current.find(
      ({ path, method, email }) =>
        request.url.startsWith(path) &&
        (!method || method === request.method) &&
        (!email || email === sessions.clientOfCookie(request.raw)?.email || email === sessions.clientOfRequest(request)?.email),
    );
    if (mood?.times) mood.times--;
    return mood;
  };

  app.addHook('onRequest', async (request, reply) => {
    if (request.url.startsWith('/stand-in/')) return;
    const mood = moodFor(request);
    if (!mood) return;
    met.set(request, mood);
    if (mood.delay) await wait(mood.delay);
    if (mood.lost === 'undone') request.raw.socket.destroy();
    if (mood.lost === 'undone' || mood.status) {
      const { status = 500, type = TYPES[status] ?? 'internalServerError', reason, payload } = mood;
      throw new Refusal(status, type, { reason, payload });
    }
    if (mood.answer !== undefined) return reply.send(mood.answer);
    return;
  });
  app.addHook('onSend', async (request) => {
    const mood = met.get(request);
    if (mood?.late) await wait(mood.late);
    if (mood?.lost === 'done') request.raw.socket.destroy();
  });
  app.addHook('onResponse', async (request, { statusCode }) => {
    if (!/^\/(pubapi|api|amity-api)\//.test(request.url)) return;
    const { method, url, headers } = request;
    seen.push({
      method,
      url,
      status: statusCode,
      account: headers['vz-trading-account-id']?.toString(),
      reference: headers['vz-reference-id']?.toString(),
    });
    if (seen.length > KEPT_REQUESTS) seen.shift();
  });

  switches.set('socket', (state = 'open') => sockets.setState(state as typeof sockets.state));
  switches.set('clockOffset', (offset = 0) => (clock.offset = Number(offset)));
  switches.set('ticksPerSecond', (rate = 0) => sockets.setRush(Number(rate)));
  switches.set('marginsPerSecond', (rate = 0) => sockets.setMarginRush(Number(rate)));

  app.post('/stand-in/moods', (request) => {
    const mood: Partial<Mood> = bodyOf(request);
    const switched = Object.entries(mood).filter(([name]) => switches.has(name));
    for (const [name, value] of switched) switches.get(name)?.(value);
    if (mood.path) current.unshift({ ...mood, path: mood.path, ends: performance.now() + (mood.for ?? Infinity) });
    else if (!switched.length) throw badInput({ path: 'Name a path, or one of the moods that stand-in/README.md lists' });
    return { data: {} };
  });
  app.delete('/stand-in/moods', () => {
    current = [];
    for (const end of switches.values()) end();
    return { data: {} };
  });

  app.get('/stand-in/requests', () => ({ data: seen }));
  app.delete('/stand-in/requests', () => {
    seen.length = 0;
    return { data: {} };
  });
};
