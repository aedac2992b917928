import { readFileSync } from 'node:fs';
import type { Area } from '../gateway.ts';

/** Small scripts in place of the outside services' own, by address. */
const SCRIPTS = {
  '/widgets/livechat/main.js': 'live-chat.js',
  '/widgets/tag-manager.js': 'tag-manager.js',
  '/widgets/marketing.js': 'marketing.js',
  '/widgets/tours.js': 'tours.js',
  '/widgets/replay.js': 'replay.js',
  '/widgets/monitoring.js': 'monitoring.js',
  '/widgets/bug-reports.js': 'bug-reports.js',
};

const FLAGS = {
  enableEditExploreSections: false,
  enableRaFDemoAccounts: true,
  enableWvcCalculatorNewFormula: true,
  enableFileLogging: true,
  enabledMfesForLiveUpdates: ['funding', 'research'],
};

export const outside: Area = (app, { sessions }) => {
  for (const [address, file] of Object.entries(SCRIPTS)) {
    const script = readFileSync(new URL(file, import.meta.url));
    app.get(address, (_, reply) => reply.type('text/javascript').send(script));
  }
  // The flag service, with what testers find there.
  const flags = Object.entries(FLAGS).map(([name, value]) => [name, { value, version: 1 }]);
  app.get('/widgets/flags/*', () => Object.fromEntries(flags));
  app.post('/widgets/flags/*', (_, reply) => reply.code(202).send());

  // The image host.
  app.post('/widgets/images', () => ({ success: true, data: { url: 'https://images.example.com/1.png' } }));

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
