import { signal } from '@angular/core';
import { ExtendedProfileStore, UserStore } from '@wv/domains/shared/user';
import { showPanelPage } from '@wv/testing';
import { page } from 'vitest/browser';
import en from '../../i18n/en.json';
import { PersonalInformationPage } from './personal-information.page';

const known = {
  registrationStatus: 'COMPLETED',
  crsStatus: 'ELIGIBLE',
  w8BenStatus: 'SIGNED',
  mifirStatus: 'NOT_APPLICABLE',
  personalInfo: null,
};
const yearly = [
  { year: 2023, tax_percent: null },
  { year: 2024, tax_percent: 30 },
];

async function setUp(profile: object | null, { registration = 'COMPLETED', accounts = 1 } = {}) {
  const reload = vi.fn();
  const { componentInstance: menu } = await showPanelPage(PersonalInformationPage, en, [
    { provide: ExtendedProfileStore, useValue: { profile: signal(profile), isLoading: signal(false), load: vi.fn(), reload } },
    {
      provide: UserStore,
      useValue: { registrationStatus: signal(registration), realAccounts: signal(Array.from({ length: accounts })) },
    },
  ]);
  return { menu, reload };
}

it.each([
  ['with nothing owed', {}, {}, ['Tax information', 'Financial information']],
  ['without a real account', {}, { accounts: 0 }, ['Financial information']],
  ['whose registration the account list does not know', {}, { registration: 'PENDING' }, ['Financial information']],
  ['who has not finished the profile', { registrationStatus: 'PENDING' }, {}, ['Tax information']],
  [
    'with US shares',
    { crsStatus: 'NOT_ALLOWED', w8BenStatus: 'IS_REQUIRED', mifirStatus: 'ELIGIBLE', personalInfo: { forms_1042S: yearly } },
    {},
    ['Financial information', 'W-8BEN', '1042-S form 2023', '1042-S form 2024_30', 'Nationality'],
  ],
])('offers a client %s what they may see and sign', async (_, profile, user, entries) => {
  await setUp({ ...known, ...profile }, user);
  await expect.element(page.getByRole('button', { name: 'Personal details' })).toBeVisible();
  const names = page
    .getByRole('button')
    .elements()
    .map((button) => button.textContent.trim().replace(/\s+/g, ' '));
  expect(names.slice(names.indexOf('Personal details') + 1)).toEqual(entries);
});

it('asks again whether the W-8BEN is signed each time that the client comes back', async () => {
  const { menu, reload } = await setUp({ ...known, w8BenStatus: 'ELIGIBLE' });
  menu.ionViewWillEnter();
  expect(reload).toHaveBeenCalled();
});
