import assert from 'node:assert/strict';
import { test } from 'node:test';
import { logIn, openIphoneKeyboard, openMembersArea, phone } from './browser.ts';

const { visit, control, users } = await openMembersArea();
const [elena] = users;
const SECRET = 'JBSWY3DPEHPK3PXP';
const CODE = '246810';

test('a second factor that was set up is asked for at the next log-in, and its secret goes nowhere', async () => {
  const { page, context } = await visit('/', phone);
  const messages: string[] = [];
  page.on('console', (message) => messages.push(message.text()));
  context.on('request', (request) => messages.push(request.url(), request.postData() ?? ''));
  page.on('framenavigated', (frame) => messages.push(frame.url()));
  await logIn(page, elena.email);
  await page.waitForURL('**/member');
  await page.goto('/member/settings');
  const panel = page.locator('ion-modal.wv-sidebar');
  const press = (name: string) => panel.getByRole('button', { name, exact: true }).last().click();

  await press('Security');
  await press('Two-factor authentication');
  await press('Authenticator app');
  await press('Get started');
  await panel.getByRole('link', { name: /Authy/ }).waitFor();
  await press('Continue');
  await panel.getByRole('img', { name: 'QR code for your authenticator app' }).waitFor();
  await panel.getByText('JBSW Y3DP EHPK 3PXP').waitFor();
  await page.reload(); // as many phones do once their owner comes back from the app
  await panel.getByRole('textbox', { name: 'Code 1/6' }).click();
  const keyboardTop = 508;
  await openIphoneKeyboard(page, keyboardTop);
  const { y, height } = (await panel.getByRole('button', { name: 'Verify' }).boundingBox()) ?? assert.fail();
  const gap = keyboardTop - y - height;
  assert.ok(gap > 0 && gap < 40, `the main button rests ${gap} px above the keyboard`);
  await page.keyboard.type(CODE);
  await page.keyboard.press('Enter');

  await page.waitForURL('**/member/login*');
  await logIn(page, elena.email);
  await page.waitForURL('**/mfa/verify-code');
  await page.getByRole('textbox', { name: /1\/6/ }).click();
  await page.keyboard.type(CODE);
  await page.keyboard.press('Enter');
  await page.waitForURL('**/member');

  const logged = JSON.stringify(await control('GET', 'logs'));
  assert.deepEqual(
    [...messages, logged].filter((text) => text.includes(SECRET)),
    [],
  );
});
