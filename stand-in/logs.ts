import type { Area } from './gateway.ts';

const KEPT = 1000;

/** What applications log; tests can read it. */
export const logs: Area = (app) => {
  const entries: unknown[] = [];
  app.put('/api/v1/logs', ({ body }) => {
    entries.push(...(Array.isArray(body) ? body : [body]));
    entries.splice(0, entries.length - KEPT);
    return { data: {} };
  });
  app.get('/stand-in/logs', () => ({ data: entries }));
};
