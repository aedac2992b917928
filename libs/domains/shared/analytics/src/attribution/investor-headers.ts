import { settings } from '@wv/core/config';
import { readCookies } from './cookies';
import { toHeaderJson, usableHeaders } from './header-values';

/** The cookie of the page's own analytics property. */
export const PROPERTY = `_ga_${settings.firebaseMeasurementId.replace(/^G-/, '')}`;

/** A new investor account names the networks' cookies as they are, unlike the registration of a client. */
export const INVESTOR_HEADERS = {
  affid: 'vz-aff-id',
  affidts: 'vz-aff-id-timestamp',
  clickid: 'vz-click-id',
  clickidts: 'vz-click-id-timestamp',
  gid: 'vz-google-id',
  gidts: 'vz-google-id-timestamp',
  attr: 'vz-attribution',
  campaignid: 'vz-campaign-id',
  gclid: 'gclid',
  _ga: '_ga',
  [PROPERTY]: PROPERTY,
  fbclid: 'fbclid',
  _fbp: '_fbp',
  fbclid_ts: 'fbclid_ts',
};

const withoutEmpty = (record: Record<string, string | number | undefined>) =>
  Object.fromEntries(Object.entries(record).flatMap(([name, value]) => (value ? [[name, value]] : [])));

/** The headers that tell the gateway who referred the client when they open an investor account. */
export function mapCookiesToInvestorHeaders(): Record<string, string> {
  const cookies = readCookies(INVESTOR_HEADERS, (value) => value);
  const moment = parseInt(cookies['fbclid_ts'], 10);
  const clickedAt = Number.isNaN(new Date(moment).getTime()) ? 0 : moment;
  const { _fbp: fbp, fbclid, _ga, gclid } = cookies;
  const campaign = withoutEmpty({
    fbp,
    fbclid: clickedAt ? fbclid : '',
    fbclid_cookie_creation_timestamp: fbclid && clickedAt,
    ga_client_id: _ga,
    ga_session_id: cookies[PROPERTY],
    gclid,
  });
  const headers = withoutEmpty({ ...cookies, fbclid_ts: clickedAt && String(clickedAt) }) as Record<string, string>;
  return { ...usableHeaders(headers), 'vz-marketing-campaign': toHeaderJson(campaign) };
}
