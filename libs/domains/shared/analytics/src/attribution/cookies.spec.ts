import { environment } from '@wv/core/config';
import { mapCookiesToAttribution } from './cookies';

const carry = (cookies: string) => vi.spyOn(document, 'cookie', 'get').mockReturnValue(cookies);

afterEach(() => {
  vi.restoreAllMocks();
  Object.assign(environment, { enableCookieMapper: true });
});

it('names at a registration who brought the client', () => {
  carry('other=1; affid=a%20b=c; _ga=GA1.2; affid=later; xaffidts=9');
  const headers = { 'vz-aff-id': 'a b=c', 'vz-ga-client-id': 'GA1.2' };
  expect(mapCookiesToAttribution('registration')).toEqual(headers);
  expect(mapCookiesToAttribution('registrationSubmit')).toEqual({
    ...headers,
    'vz-marketing-campaign': '{"ga_client_id":"GA1.2"}',
  });
  Object.assign(environment, { enableCookieMapper: false });
  expect(mapCookiesToAttribution('registrationSubmit')).toEqual({});
});

it('lets everybody register, whatever a landing page has left in a cookie', () => {
  carry('affid=%E0%A4%A; gid=%0D%0Ax; clickid=%D9%85; _ga=%D9%85');
  const headers = mapCookiesToAttribution('registrationSubmit');
  expect(() => new Headers(headers)).not.toThrow();
  expect(headers).toEqual({
    'vz-aff-id': '%E0%A4%A',
    'vz-google-id': 'x',
    'vz-marketing-campaign': '{"ga_client_id":"\\u0645"}',
  });
});
