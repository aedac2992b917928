import assert from 'node:assert/strict';
import { test } from 'node:test';
import { logIn, openMembersArea } from './browser.ts';

const { control, endSession, sentTo, users, visitAs } = await openMembersArea();
const [elena] = users;
const INVITATIONS = '/pubapi/loyalty/v1/raf/promotions/notify';

test('friends are invited once, and the invitations that failed stay in the form', async () => {
  const { page } = await visitAs(elena.email, '/refer-a-friend');
  await page.getByText('Successful').first().waitFor();
  await page.getByText('To earn the reward, 1.00 lots must be traded').waitFor();
  await page.getByRole('link', { name: 'terms and conditions' }).scrollIntoViewIfNeeded();
  await page.locator('raf-navbar').getByRole('button', { name: 'History' }).click();
  await page.locator('raf-history-entry').first().waitFor();
  const pending = page.locator('raf-history-entry', { hasText: 'Pending' }).first();
  await pending.getByText('Valid until').waitFor();
  const [tabs, history] = await Promise.all(['raf-navbar', 'raf-history'].map((part) => page.locator(part).boundingBox()));
  assert(tabs && history && history.y >= tabs.y + tabs.height, 'The history begins at its top');

  const invite = page.getByRole('button', { name: 'Invite friends' });
  await invite.click();
  await page.locator('raf-share-link').getByText('1.00 lots must be traded').waitFor();
  await page.keyboard.press('Escape');
  await page.locator('raf-share-link').waitFor({ state: 'detached' });
  await invite.click();

  const link = new URL(await page.locator('raf-share-link .link span').innerText());
  assert.deepEqual([link.pathname, [...link.searchParams.keys()]], ['/referral', ['token']]); // nothing of the session

  await page.getByRole('button', { name: 'Invite by e-mail' }).click();
  const addresses = page.getByRole('textbox', { name: 'E-mail' });
  const send = page.getByRole('button', { name: 'Send invitations' });
  await addresses.fill('tomas@example.com');
  await page.getByRole('button', { name: 'Add another friend' }).click();
  await addresses.nth(1).fill('nobody@bounce.example.com');
  await control('POST', 'moods', { path: INVITATIONS, late: 500, times: 1 });
  await send.dblclick();
  await page.getByText('These invitations could not be sent').waitFor();
  assert.equal(await addresses.count(), 1);
  assert.equal(await addresses.inputValue(), 'nobody@bounce.example.com');
  assert.equal((await sentTo(INVITATIONS)).length, 1);

  // Whoever closes the form hears of the end, and finds there what could not be sent.
  const form = page.locator('raf-email-form');
  await addresses.fill('someone@bounce.example.com');
  await control('POST', 'moods', { path: INVITATIONS, late: 1500, times: 1 });
  await send.click();
  await page.keyboard.press('Escape');
  await form.waitFor({ state: 'detached' });
  await page.getByText('Your invitations may not have been sent').waitFor();
  await invite.click();
  await page.getByRole('button', { name: 'Invite by e-mail' }).click();
  await page.waitForFunction(() => document.querySelector<HTMLInputElement>('raf-email-form input[type=email]')?.value);
  assert.equal(await addresses.inputValue(), 'someone@bounce.example.com');

  // The browser sends it again by itself.
  await control('POST', 'moods', { path: INVITATIONS, lost: 'done', times: 1 });
  await addresses.fill('priya@example.com');
  await send.click();
  await form.waitFor({ state: 'detached' });
  assert.equal(await page.getByText('already been invited').count(), 0);
});

test('a client whose session ends over the invitations finds them open again after the next log-in', async () => {
  const { page } = await visitAs(elena.email, '/refer-a-friend');
  for (const way of ['Invite friends', 'Invite by e-mail', 'Add another friend']) {
    await page.getByRole('button', { name: way }).click();
  }
  const addresses = page.getByRole('textbox', { name: 'E-mail' });
  await addresses.nth(1).fill('tomas@example.com');
  await endSession(page, elena.email);
  await logIn(page, elena.email);
  await page.getByRole('button', { name: 'Send invitations' }).waitFor();
  assert.equal(await addresses.nth(1).inputValue(), 'tomas@example.com');
});
