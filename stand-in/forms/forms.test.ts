/*
 * Plays through the forms by sending requests to one gateway: registering, completing a profile,
 * changing accounts and opening a demo account. Each test starts with a visitor of its own, but
 * the gateway is opened once for all of them, so changes made by one test are still there in the
 * next. The tests that log in do so as different clients, which keeps them apart.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { openGateway } from '../visitor.ts';

const visit = await openGateway();
const users = '/pubapi/users/v1';
const account = `${users}/user/account`;

/**
 * Names the answers that were refused. It gives undefined when the body holds no reasons, which is
 * how the tests recognise an accepted submission.
 */
const reasons = (answer: { body: { reason?: { target: string }[] } }) => answer.body.reason?.map(({ target }) => target);

test('a visitor registers, confirms the address, and is a client', async () => {
  const visitor = visit();
  const path = `${users}/registration/profile/basic`;
  assert.equal((await visitor.send('GET', `${path}/web`)).body.sections.length, 1);
  const answers = {
    first_name: 'Noor',
    last_name: 'Newman',
    country: 'GR',
    email: 'noor@example.com',
    phone: { country_calling_code: 'GR', phone_number: '6912345678' },
    password: 'Sailing-2026',
    agree_terms: true,
  };
  // Both refused attempts differ from the good answers in a single field, so the reason can only
  // come from that field.
  assert.deepEqual(reasons(await visitor.send('POST', path, { body: { ...answers, email: 'elena.marin@example.com' } })), [
    'email',
  ]);
  assert.deepEqual(reasons(await visitor.send('POST', path, { body: { ...answers, agree_terms: false } })), ['agree_terms']);
  assert.equal((await visitor.send('POST', path, { body: answers })).status, 200);

  // The newest mail is expected at the end of the list. The token is taken as all that follows
  // "token=", so the text of the mail must end with it.
  const [mail] = (await visitor.send('GET', '/stand-in/mails')).body.data.slice(-1);
  const token = mail.text.split('token=')[1];
  const confirmed = await visitor.send('POST', `${path}/${token}`, { body: {} });
  visitor.enter(confirmed);
  assert.equal((await visitor.send('GET', `${users}/profile`)).body.data.email, answers.email);
  // A token works once: sending it again has to fail.
  assert.equal((await visitor.send('POST', `${path}/${token}`, { body: {} })).body.type, 'tokenNotFound');
});

test('a profile is completed in more than one sitting', async () => {
  const visitor = visit();
  await visitor.logIn('nina.new');
  const profile = '/pubapi/users/v2/user/profile';
  const birth = { date_of_birth: '1990-04-23', country_of_birth: 'GR', citizenships: ['GR'] };
  await visitor.send('PUT', `${profile}/state`, { body: birth });
  const [{ pages }] = (await visitor.send('GET', `${profile}/advanced/web`)).body.sections;
  // Finds the date by its place, the second row of the first page, so a row put in before it in
  // the form would break this line.
  assert.equal(pages[0].rows[1].elements[0].value, birth.date_of_birth);

  const address = { street_name: 'Stadiou', street_number: '1', zip_code: '105 62', city: 'Atlantis' };
  const send = (body: object) => visitor.send('PUT', `${profile}/advanced`, { body });
  // Only the city is wrong here; the same answers with Athens are accepted in the next step.
  assert.deepEqual(reasons(await send({ ...birth, ...address })), ['city']);
  assert.equal((await send({ ...birth, ...address, city: 'Athens' })).status, 200);
  assert.equal((await visitor.send('GET', `${users}/profile`)).body.data.registration_status, 'COMPLETED');
});

test('settings change the account that the request names, or say which answer is wrong', async () => {
  const visitor = visit();
  await visitor.logIn('elena.marin');
  const on = (id: number, path: string, body: object) =>
    visitor.send('PUT', `${account}/${path}`, { body, headers: { 'vz-trading-account-id': String(id) } });

  // Account, path, answers and the names expected to be refused, where undefined means accepted.
  // The last case asks for a leverage that is in the list, so its refusal comes from the rule
  // about open positions.
  const cases: [number, string, object, string[] | undefined][] = [
    [90012233, 'set-balance/demo', { amount: '25,000' }, undefined],
    [90012233, 'set-balance/demo', { amount: '2000000' }, ['amount']],
    [50131077, 'name', { account_name: 'Metals' }, undefined],
    [50131077, 'name', { account_name: 'Main account' }, ['account_name']],
    [90012234, 'leverage', { account_leverage: '200:1' }, undefined],
    [50128841, 'leverage', { account_leverage: '1:1' }, ['account_leverage']],
  ];
  // The cases run one after another on the same client, and the path is the message that shows
  // which one failed.
  for (const [id, path, body, refused] of cases) assert.deepEqual(reasons(await on(id, path, body)), refused, path);

  const { real_accounts: real, demo_accounts: demo } = (await visitor.send('GET', `${users}/profile`)).body.data;
  const find = (id: number) => [...real, ...demo].find((each: { account_id: number }) => each.account_id === id);
  assert.deepEqual([find(50131077).account_name, find(90012234).leverage], ['Metals', 200]);
});

test('a new demo account can be traded on', async () => {
  const visitor = visit();
  await visitor.logIn('dana.demo');
  const path = '/pubapi/users/v2/registration/profile/account/demo';
  const body = {
    trading_platform_type: 'MT5',
    account_type: 'micro',
    account_currency: 'USD',
    account_leverage: '100',
    balance: 5000,
  };
  // 9000 is above the 500 that a micro account allows. Leverage is a bare number here, unlike the
  // "200:1" of the settings.
  assert.deepEqual(reasons(await visitor.send('POST', path, { body: { ...body, account_leverage: '9000' } })), [
    'account_leverage',
  ]);
  assert.ok((await visitor.send('POST', path, { body })).body.data.access_token);
  const { demo_accounts: accounts } = (await visitor.send('GET', `${users}/profile`)).body.data;
  // New accounts are added at the end of the client's list, so the last one is the one just
  // opened.
  visitor.account = String(accounts.at(-1).account_id);
  const order = { symbol: 'EURUSD', direction: 'BUY', volume: 0.01 };
  assert.equal((await visitor.trade('POST', 'orders/market', order)).status, 200);
});
