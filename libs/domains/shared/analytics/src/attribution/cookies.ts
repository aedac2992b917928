import { environment } from '@wv/core/config';
import { toHeaderJson, usableHeaders } from './header-values';

/** The cookies in which landing pages and ad networks leave where a visitor came from, with the header that carries each. */
const HEADERS = {
  affid: 'vz-aff-id',
  affidts: 'vz-aff-id-timestamp',
  gid: 'vz-google-id',
  gidts: 'vz-google-id-timestamp',
  clickid: 'vz-click-id',
  clickidts: 'vz-click-id-timestamp',
  rafid: 'vz-raf-id',
  rafidts: 'vz-raf-id-timestamp',
  gclid: 'vz-ga-click-id',
  _ga: 'vz-ga-client-id',
  fbclid: 'vz-fb-click-id',
  fbclid_ts: 'vz-fb-click-id-timestamp',
  _fbp: 'vz-fb-pixel',
  cto_pld: 'vz-cto-pld',
  twclid: 'vz-tw-click-id',
} as const;

/** The same cookies under their names in the campaign's record. */
const CAMPAIGN = {
  fbclid: 'fbclid',
  fbclid_ts: 'fbclid_cookie_creation_timestamp',
  _fbp: 'fbp',
  _ga: 'ga_client_id',
  gclid: 'gclid',
} as const;

export const AttributionContext = { Registration: 'registration', RegistrationSubmit: 'registrationSubmit' } as const;
export type AttributionContext = (typeof AttributionContext)[keyof typeof AttributionContext];

/** The headers that tell the gateway who referred the client when they register. */
export function mapCookiesToAttribution(context: AttributionContext): Record<string, string> {
  if (!environment.enableCookieMapper) return {};
  const headers = usableHeaders(readCookies(HEADERS));
  return context === AttributionContext.RegistrationSubmit
    ? { ...headers, 'vz-marketing-campaign': toHeaderJson(readCookies(CAMPAIGN)) }
    : headers;
}

/** @param read Makes sense of a cookie's text; landing pages escape theirs. */
export function readCookies(names: Record<string, string>, read = decode): Record<string, string> {
  const cookies = document.cookie.split(/;\s*/).map((cookie) => cookie.split(/=(.*)/s));
  return Object.fromEntries(
    Object.entries(names).flatMap(([name, target]) => {
      const value = cookies.find(([found]) => found === name)?.[1];
      return value === undefined ? [] : [[target, read(value)]];
    }),
  );
}

/** Any link can plant a cookie: with broken escapes it is kept as it is, and line breaks are left out. */
function decode(value: string): string {
  try {
    return decodeURIComponent(value).replace(/\p{Cc}/gu, '');
  } catch {
    return value;
  }
}
