import type { FastifyInstance } from 'fastify';
import { badInput } from './gateway.ts';

/** What requests may carry, besides what browsers and proxies add. A gateway of another origin than the page's has to name each of them. */
export const HEADERS = [
  'Access-Control-Allow-Origin',
  'Authorization',
  'Content-Type',
  'OnlyRTC',
  'X-API-Key',
  'X-Session-Check',
  'X-St-Request-Id',
  'enctype',
  'exclusive-start-token',
  'is-read',
  'notification-categories',
  'notification_id',
  'params',
  'profile_id',
  'return-cached',
  'vz-access-token',
  'vz-aff-debug',
  'vz-aff-id',
  'vz-aff-id-timestamp',
  'vz-attribution',
  'vz-brand-name',
  'vz-campaign-id',
  'vz-channel',
  'vz-click-id',
  'vz-click-id-timestamp',
  'vz-country-code',
  'vz-cto-pld',
  'vz-device-group-key',
  'vz-device-key',
  'vz-fb-click-id',
  'vz-fb-click-id-timestamp',
  'vz-fb-pixel',
  'vz-ga-click-id',
  'vz-ga-client-id',
  'vz-google-id',
  'vz-google-id-timestamp',
  'vz-id-token',
  'vz-marketing-campaign',
  'vz-place-id',
  'vz-place-input',
  'vz-place-session-token',
  'vz-profile-id',
  'vz-raf-id',
  'vz-raf-id-timestamp',
  'vz-reference-id',
  'vz-referer-url',
  'vz-refresh-token',
  'vz-token',
  'vz-trading-account-id',
  'vz-tw-click-id',
  'x-akamai-client-country-code',
];
const known = new Set(HEADERS.map((name) => name.toLowerCase()));

const BROWSERS_OWN =
  /^(accept(-.+)?|cache-control|connection|content-length|cookie|host|if-.+|origin|pragma|priority|purpose|range|referer|sec-.+|user-agent)$/;
/** What a server in front of the gateway adds. */
const PROXYS_OWN = /^(forwarded|via|x-forwarded-.+|x-real-ip)$/;

/**
 * Lets pages of another origin in, as browsers demand it where cookies travel along: by its exact name. A header that is missing
 * above would only be missed there, so every page's requests are held to the list.
 */
export function admitPages(app: FastifyInstance, origin?: string): void {
  app.addHook('onRequest', async (request, reply) => {
    const { headers, method, url } = request;
    if (headers.origin && headers.origin === origin) {
      reply.headers({ 'access-control-allow-origin': origin, 'access-control-allow-credentials': 'true', vary: 'Origin' });
      reply.header('access-control-expose-headers', 'date'); // the flag service's own kit reads it
      if (method === 'OPTIONS') {
        // An outside service lets its own kit ask as it likes.
        const asked = url.startsWith('/widgets/') && headers['access-control-request-headers'];
        const allowed = { headers: asked || HEADERS.join(), methods: 'GET, POST, PUT, PATCH, DELETE' };
        for (const [name, value] of Object.entries(allowed)) reply.header(`access-control-allow-${name}`, value);
        return reply.code(204).send();
      }
    }
    if (!headers['sec-fetch-mode'] || !url.startsWith('/pubapi/')) return;
    const unknown = Object.keys(headers).find((name) => !known.has(name) && !BROWSERS_OWN.test(name) && !PROXYS_OWN.test(name));
    if (!unknown) return;
    console.error(`${method} ${url}: "${unknown}" is missing in stand-in/other-origin.ts`);
    throw badInput({ [unknown]: 'The gateway allows no such header' });
  });
}
