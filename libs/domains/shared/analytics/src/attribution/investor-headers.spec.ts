import { mapCookiesToInvestorHeaders } from './investor-headers';

const campaign = 'vz-marketing-campaign';

it.each([
  { what: 'nothing but an empty campaign', cookies: '', is: { [campaign]: '{}' } },
  { what: 'a whole value with "=" in it', cookies: 'attr=YWI=; x=1', is: { 'vz-attribution': 'YWI=', [campaign]: '{}' } },
  { what: 'no click without its moment', cookies: 'fbclid=f1', is: { fbclid: 'f1', [campaign]: '{}' } },
  { what: 'no moment that is none', cookies: 'fbclid=f1; fbclid_ts=soon', is: { fbclid: 'f1', [campaign]: '{}' } },
  {
    what: 'a click with its moment',
    cookies: 'fbclid=f1; fbclid_ts=1700000000000; _ga=GA1.2; gclid=g',
    is: {
      fbclid: 'f1',
      fbclid_ts: '1700000000000',
      _ga: 'GA1.2',
      gclid: 'g',
      [campaign]: '{"fbclid":"f1","fbclid_cookie_creation_timestamp":1700000000000,"ga_client_id":"GA1.2","gclid":"g"}',
    },
  },
])('a new investor account tells $what', ({ cookies, is }) => {
  vi.spyOn(document, 'cookie', 'get').mockReturnValue(cookies);
  expect(mapCookiesToInvestorHeaders()).toEqual(is);
});
