import { readFileSync } from 'node:fs';
import type { Area } from '../gateway.ts';

/** Small scripts in place of the outside services' own, by address. */
const SCRIPTS = {
  '/widgets/livechat/main.js': 'live-chat.js',
  '/widgets/tag-manager.js': 'tag-manager.js',
  '/widgets/marketing.js': 'marketing.js',
  '/widgets/tours.js': 'tours.js',
  '/widgets/replay.js': 'replay.js',
};

export const outside: Area = (app, { sessions }) => {
  for (const [address, file] of Object.entries(SCRIPTS)) {
    const script = readFileSync(new URL(file, import.meta.url));
    app.get(address, (_, reply) => reply.type('text/javascript').send(script));
  }
  const session = '/pubapi/client-support-v1/v1/session';
  for (const method of ['POST', 'DELETE'] as const) {
    app.route({
      method,
      url: session,
      handler: (request) => {
        sessions.clientOf(request);
        return { data: {} };
      },
    });
  }
};
