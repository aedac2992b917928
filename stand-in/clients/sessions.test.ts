/*
 * Exercises log-in, renewal, second factor, password reset and chosen failures through requests to
 * a running gateway. All but the last test share one gateway, so what they change stays changed
 * for those that follow. Each takes its own visitors, and a fresh visitor stands for another
 * browser or phone. The last test starts a server of its own.
 */
import assert from 'node:assert/strict';
import { once } from 'node:events';
import { test } from 'node:test';
import { setTimeout } from 'node:timers/promises';
import { CODE, PASSWORD } from './clients.ts';
import { startStandIn } from '../server.ts';
import { openGateway } from '../visitor.ts';

const visit = await openGateway();
const auth = '/pubapi/users/v1/authentication';
const profile = '/pubapi/users/v1/profile';

test('a session outlives its access token until the client logs out', async () => {
  const visitor = visit();
  await visitor.logIn('omar.haddad');
  assert.equal((await visitor.send('GET', profile)).body.data.email, 'omar.haddad@example.com');

  // Drops only the access token, so the profile is refused while the session can still be renewed.
  await visitor.send('DELETE', '/stand-in/sessions?only=access&email=omar.haddad@example.com');
  assert.equal((await visitor.send('GET', profile)).status, 401);
  // The renewed answer has to be handed to the visitor before the profile opens again.
  visitor.enter(await visitor.send('GET', `${auth}/login/token`));
  assert.equal((await visitor.send('GET', profile)).status, 200);

  await visitor.send('GET', `${auth}/tokens/revoke`);
  assert.equal((await visitor.send('GET', profile)).status, 401);
  // Revoking ends the session as well, so this time renewal fails too.
  assert.equal((await visitor.send('GET', `${auth}/login/token`)).status, 401);
});

test('a phone has no cookie: it names its refresh token', async () => {
  const { refreshToken } = (await visit().logIn('omar.haddad')).body.data;
  // This visitor has never logged in, so the renewal can succeed only through the token in the
  // body.
  const phone = visit();
  const renewed = await phone.send('POST', `${auth}/login/token`, { body: { refreshToken } });
  assert.ok(renewed.body.data.accessToken);
  await phone.send('POST', `${auth}/tokens/revoke`, { body: {}, headers: { 'vz-refresh-token': refreshToken } });
  assert.equal((await phone.send('POST', `${auth}/login/token`, { body: { refreshToken } })).status, 401);
});

test('each log-in ends as its client’s state demands', async () => {
  // Each case holds the log-in name, the expected status and the expected type of refusal.
  const cases: [string, number, string | undefined][] = [
    ['nobody', 400, 'failedToLoginUser'],
    ['wrong.domain', 400, 'incompatibleDomains'],
    ['two.brands', 409, 'multipleBrandNames'],
  ];
  for (const [name, status, type] of cases) {
    const answer = await visit().logIn(name);
    assert.deepEqual([answer.status, answer.body.type], [status, type]);
  }
  // The same client gets in once a header names the brand, which settles the conflict seen above.
  assert.equal((await visit().logIn('two.brands', { 'vz-brand-name': 'wvmu' })).body.data.brandName, 'wvmu');
});

test('a second factor is asked for until the device is trusted', async () => {
  const visitor = visit();
  const { mfaRequired, mfaSession } = (await visitor.logIn('mail.factor')).body.data;
  assert.equal(mfaRequired, true);
  const verify = (code: string) =>
    visitor.send('POST', `${auth}/multi-factor-authentication/code/verify`, { body: { mfaSession, code, trustDevice: true } });
  // A wrong code doesn't use up the `mfaSession`, but the right one does: repeating it gives
  // 'tokenExpired'.
  assert.equal((await verify('000000')).body.type, 'failedToValidateMfaSoftwareCode');
  const { data } = (await verify(CODE)).body;
  assert.ok(data.accessToken);
  assert.equal((await verify(CODE)).body.type, 'tokenExpired');
  // A new visitor brings nothing but the device key, which shows that trust belongs to the key and
  // not to the earlier session.
  const again = await visit().logIn('mail.factor', { 'vz-device-key': data.deviceKey });
  assert.equal(again.body.data.mfaRequired, false);
});

test('a forgotten password is replaced once, and ends the open sessions', async () => {
  const visitor = visit();
  await visitor.logIn('carl.clarify');
  const path = '/pubapi/users/v1/user/profile/password/reset';
  await visitor.send('POST', path, { body: { email: 'carl.clarify@example.com' } });
  const { data } = (await visitor.send('GET', '/stand-in/mails')).body;
  // New mails are appended, so the last is the one just sent. Its text ends in 'token=' and the
  // token, so the second piece of the split is the token alone.
  const token = data.at(-1).text.split('token=')[1];
  // The refused password must not consume the token, since the next request uses it again.
  assert.equal((await visitor.send('PUT', path, { body: { token, password: 'short' } })).body.reason[0].target, 'password');
  assert.equal((await visitor.send('PUT', path, { body: { token, password: 'Another-1' } })).status, 200);
  // The token is looked up before the password is judged, so the answer concerns the token.
  assert.equal((await visitor.send('PUT', path, { body: { token, password: PASSWORD } })).body.type, 'tokenNotFound');
  assert.equal((await visitor.send('GET', profile)).status, 401);
  // The same log-in that opened this test is refused now.
  assert.equal((await visitor.logIn('carl.clarify')).body.type, 'failedToLoginUser');
});

test('tests choose refusals, delays and a dead socket, and take them back', async () => {
  const visitor = visit();
  await visitor.logIn('elena.marin');
  const mood = (body: object) => visitor.send('POST', '/stand-in/moods', { body });
  // The requests run one after the other, so a mood with `times: 1` touches only the first of the
  // pair.
  const statuses = async () => [(await visitor.send('GET', profile)).status, (await visitor.send('GET', profile)).status];

  await mood({ path: profile, status: 401, times: 1 });
  assert.deepEqual(await statuses(), [401, 200]);
  // The path is a prefix that covers the profile too, and the mood lasts for a time instead of a
  // number of requests.
  await mood({ path: '/pubapi/', status: 503, for: 3000 });
  assert.deepEqual(await statuses(), [503, 503]);
  // Waits until the 503 mood has run out; otherwise it would spoil the next pair.
  await setTimeout(3000);
  await mood({ path: profile, late: 200, times: 1 });
  const began = performance.now();
  assert.deepEqual(await statuses(), [200, 200]);
  // One millisecond less than the delay allows for rounding in timers.
  assert.ok(performance.now() - began >= 199);

  const { socket } = await visitor.listen();
  // Listening starts before the mood is sent, as the close event could otherwise pass unnoticed.
  const closed = once(socket, 'close');
  await mood({ socket: 'closed' });
  await closed;
  // The mood also bars new sockets, until the moods are deleted.
  await assert.rejects(visitor.listen());
  await visitor.send('DELETE', '/stand-in/moods');
  (await visitor.listen()).socket.close();
});

test('a port in use ends in one clear sentence', async () => {
  // Port 0 lets the system pick a free port, which the second start then finds taken.
  const first = await startStandIn({ port: 0 });
  const port = Number(new URL(first.address).port);
  await assert.rejects(startStandIn({ port }), /^Error: Port \d+ is in use: .+\.$/);
  await first.close();
});
