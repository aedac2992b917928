import assert from 'node:assert/strict';
import { test } from 'node:test';
import { openGateway } from '../visitor.ts';

const visit = await openGateway();
const users = '/pubapi/users/v1';

test('a client is verified once every proof has been submitted', async () => {
  const visitor = visit();
  await visitor.logIn('dana.demo');
  const upload = async (type: string, name: string) => {
    const body = new FormData();
    body.set('document', new File(['picture'], name, { type: 'image/png' }));
    body.set('type', type);
    body.set('reason', 'validation');
    return visitor.send('POST', `${users}/profile/documents/upload`, { body });
  };
  const state = async () => (await visitor.send('GET', `${users}/user/validation/flows`)).body.data.status;
  const submit = (id: string) => visitor.send('POST', `${users}/profile/documents/submit`, { body: { document_ids: [id] } });

  assert.equal((await upload('Identity', 'blurred.png')).body.type, 'badUserInput');
  for (const [type, expected] of [
    ['Identity', 'NotStarted'],
    ['Residence', 'Started'],
  ]) {
    const { id, file_name: name } = (await upload(type, `${type} é.png`)).body.data.metadata;
    assert.equal(name, `${type} é.png`);
    assert.equal((await submit(id)).status, 200);
    assert.equal(await state(), expected);
  }
  assert.equal((await submit('unknown')).status, 400);
});

test('an identity check counts only after the client has passed it at the provider', async () => {
  const visitor = visit();
  await visitor.logIn('check.sumsub');
  const check = (step: string) => visitor.send('POST', `${users}/user/validation/sumSub/${step}`, { body: {} });
  const { shortCode: reference } = (await check('start')).body.data;
  assert.equal((await check('submitted')).body.type, 'checkNotFinished');
  await visitor.send('POST', '/stand-in/checks', { body: { reference } });
  assert.equal((await check('submitted')).status, 200);
  assert.equal((await visitor.send('GET', `${users}/user/validation/flows`)).body.data.status, 'Validated');
});
