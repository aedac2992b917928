import { HttpErrorResponse, HttpHeaders, HttpRequest } from '@angular/common/http';
import { cloneAndSanitize } from './sanitize';

it('masks what stands under the name of a secret, whatever its type and depth, and copies the rest', () => {
  const context = {
    password: 'hunter2',
    user: { apiKey: 'k-1', 'vz-refresh-token': 'opaque', passcode: 123456, tokens: ['a', 'b'], name: 'Ann', pinned: true },
    list: [{ Authorization: '' }, 'plain'],
    pass: 'hunter2',
    compass: 'north',
    code: '123456',
    status: { code: 404 },
  };
  expect(cloneAndSanitize(context)).toEqual({
    password: '***2',
    user: { apiKey: '***1', 'vz-refresh-token': '***e', passcode: '***', tokens: '***', name: 'Ann', pinned: true },
    list: [{ Authorization: '***' }, 'plain'],
    pass: '***2',
    compass: 'north',
    code: '***6',
    status: { code: 404 },
  });
  expect(context.password).toBe('hunter2');
});

it.each([
  ['an address', 'https://a.example/reset?lang=en&token=s3cret&x=1'],
  ['a body written as JSON', '{"username":"ann","password":"a s3cret b"}'],
  ['a header', ['Bearer s3cret']],
  ['a text with a colon', 'X-API-Key: s3cret'],
  ['JSON within JSON', JSON.stringify({ body: JSON.stringify({ password: 'a"b s3cret' }) })],
  ['an address within an address', encodeURIComponent('/forgot/password?token=s3cret')],
  ['the path of a link', 'https://a.example/pubapi/users/v1/registration/profile/basic/s3cret: 400'],
  ['pairs of names and values', { headers: [['authorization', 's3cret']] }],
  ['a signed token', `eyJhbGciOiJub25lIn0.s3cret.sig`],
  ['a form field', { key: 'newPassword', value: 's3cret' }],
  ['an error with its request', new HttpErrorResponse({ url: '/login?otp=s3cret', status: 401, error: { idToken: 's3cret' } })],
  ['a request', new HttpRequest('GET', '/x', { headers: new HttpHeaders().set('vz-refresh-token', 's3cret') })],
  ['an error', new Error('refused {"secret":"s3cret"}')],
])('lets no secret out of %s', (_, context) => {
  expect(JSON.stringify(cloneAndSanitize({ context }))).not.toContain('s3cret');
});

it('writes as JSON whatever it is given', () => {
  const shared = { id: 1 };
  const endless: unknown[] = [];
  endless.push(endless);
  const context = { shared, again: shared, at: new Date(0), never: new Date(NaN), big: 10n, failure: new Error('lost') };
  expect(JSON.parse(JSON.stringify(cloneAndSanitize(context)))).toEqual({
    shared: { id: 1 },
    again: '[~cycled link]',
    at: '1970-01-01T00:00:00.000Z',
    never: 'Invalid Date',
    big: '10',
    failure: { message: 'lost', stack: expect.any(String) },
  });
  expect(cloneAndSanitize(endless)).toBe('[unreadable context]');
});
