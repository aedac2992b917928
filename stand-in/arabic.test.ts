import assert from 'node:assert/strict';
import { test } from 'node:test';
import { openGateway } from './visitor.ts';

const visitor = (await openGateway())();
const headers = { 'accept-language': 'ar' };

/** What a client reads of a form, without names and patterns. */
function textsIn(form: unknown): string[] {
  if (Array.isArray(form)) return form.flatMap(textsIn);
  if (!form || typeof form !== 'object') return [];
  return Object.entries(form).flatMap(([name, value]) =>
    typeof value === 'string' && ['label', 'text', 'subtitle', 'message'].includes(name) ? [value] : textsIn(value),
  );
}

test('forms, instruments and the assistant speak the language of the page', async () => {
  await visitor.logIn('elena.marin');
  const users = '/pubapi/users/v1';
  for (const form of ['registration/profile/basic', 'user/profile/risk_based', 'user/profile/crs', 'user/profile/password']) {
    const texts = textsIn((await visitor.send('GET', `${users}/${form}/web`, { headers })).body);
    assert.ok(texts.length > 5, form);
    assert.deepEqual(
      texts.filter((text) => text && !/[\u0600-\u06ff]/.test(text)),
      [],
      form,
    );
  }

  const { body } = await visitor.send('GET', '/pubapi/trades/v1/symbols/info', { headers });
  assert.equal(body.data.symbolInfo.EURUSD.description, 'يورو / الدولار الأمريكي');
  assert.equal((await visitor.trade('GET', 'symbols/info')).body.data.symbolInfo.EURUSD.description, 'Euro / US Dollar');

  const assistant = '/pubapi/assistant/v1';
  const suggestions = (await visitor.send('GET', `${assistant}/suggestions`, { headers })).body.data;
  for (const { title: question } of suggestions) {
    const answer = await visitor.send('POST', `${assistant}/questions`, { body: { id: question, question }, headers });
    assert.deepEqual([answer.status, answer.body.data.question], [200, question]);
    assert.match(answer.body.data.answer, /^[^a-z]*[\u0600-\u06ff]/);
  }
});

test('payments speak every language of the page', async () => {
  await visitor.logIn('elena.marin');
  const methods = '/pubapi/payments/v1/deposits?tradingAccountId=50128841';
  const methodsIn = async (language: string) => {
    const answer = await visitor.send('GET', methods, { headers: { 'accept-language': language } });
    return JSON.stringify(answer.body);
  };
  assert.match(await methodsIn('sv'), /Banköverföring/);
  assert.match(await methodsIn('zh-hant'), /銀行轉帳/);
  assert.match(await methodsIn('en-US'), /Bank transfer/);
});
