import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Route } from 'playwright-core';
import { openMembersArea, phone } from './browser.ts';

const { control, visitAs } = await openMembersArea();
const accounts = '/pubapi/users/v1/user/account';

test('a client changes an account through the forms of the gateway, and sees every refusal', async () => {
  const { page } = await visitAs('elena.marin@example.com', '/', phone);
  const press = (name: string) => page.getByRole('button', { name, exact: true }).last().click();
  const openAccounts = () => page.getByRole('button', { name: 'My accounts' }).click();
  const card = page.locator('app-active-account-card');

  await openAccounts();
  await press('Manage');
  await press('Rename account');
  const name = page.getByLabel('Account name');
  await name.fill('Gold and indices');
  await press('Rename');
  await page.getByText('You already have an account with this name').waitFor();
  await name.fill('Savings');
  await control('POST', 'moods', { path: `${accounts}/name`, method: 'PUT', status: 503, times: 1 });
  await press('Rename');
  const open = page.getByText("We can't tell yet whether the change was made");
  await open.waitFor();
  assert.equal(await name.inputValue(), 'Savings');
  await press('Rename');
  await card.getByText('Savings').waitFor();

  await page.getByRole('button', { name: 'Demo 2' }).click();
  await page.locator('app-account-switcher').getByRole('button', { name: 'Yen practice' }).click();
  await openAccounts();
  await press('Set balance');
  await page.getByLabel('New balance').pressSequentially('25,000');
  await page.getByRole('button', { name: 'Set balance' }).last().click();
  await card.getByText('¥25,000').first().waitFor();

  await press('Manage');
  await press('Change leverage');
  const changeTo = async (leverage: string) => {
    await page.getByRole('combobox', { name: 'Leverage' }).click();
    await page.getByText(leverage, { exact: true }).click();
    await page.getByRole('button', { name: 'Change leverage' }).last().click();
  };
  const loseAnswer = async (route: Route) => {
    await route.fetch();
    await route.abort();
  };
  await page.route(`**${accounts}/leverage`, loseAnswer, { times: 1 });
  await changeTo('1:50');
  await card.getByText('1:50', { exact: true }).waitFor({ state: 'attached' }); // below the form
  const done = page.getByText('The leverage of account');
  const told = done.waitFor();
  await changeTo('1:200');
  await card.getByText('1:200').waitFor();
  await told;
  await done.waitFor({ state: 'detached' });
  assert.equal(await open.count(), 0);
});
