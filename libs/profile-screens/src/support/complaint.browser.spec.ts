import { HttpTestingController } from '@angular/common/http/testing';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { API } from '@wv/core/config';
import { PwaInfoStore } from '@wv/domains/shared/data-access';
import { UserStore } from '@wv/domains/shared/user';
import { provideTestGateway, showPanelPage } from '@wv/testing';
import { page } from 'vitest/browser';
import en from '../../i18n/en.json';
import { ComplaintPage } from './complaint.page';

const POLICY = 'https://www.example.com/policy.pdf?a=1&b=2';
const FORM = 'https://www.example.com/form.pdf';

async function setUp(policy: string | null, form: string | null) {
  const email = [{ type: 'support', language: null, default: true, email: 'help@example.com' }];
  await showPanelPage(ComplaintPage, en, [
    provideTestGateway(),
    { provide: UserStore, useValue: { preferredLanguage: signal('en') } },
    { provide: PwaInfoStore, useValue: { email: signal(email), isLoading: signal(false) } },
  ]);
  const documents = [
    { id: 'vz_complaints_handling_policy', title: '', url: policy },
    { id: 'vz_complaints_form', title: '', url: form },
  ];
  const request = await vi.waitFor(() => TestBed.inject(HttpTestingController).expectOne(API.users.legalTerms));
  request.flush({ generalTitle: null, categories: [{ title: null, documents }] });
}

it('links the policy and the form', async () => {
  await setUp(POLICY, FORM);
  await expect.element(page.getByRole('link', { name: 'complaints policy' })).toHaveAttribute('href', POLICY);
  await expect.element(page.getByRole('link', { name: 'Download the form' })).toHaveAttribute('href', FORM);
  await expect.element(page.getByRole('link', { name: 'help@example.com' })).toBeVisible();
});

it.each([
  [null, null],
  ['javascript:alert(1)', 'javascript:alert(1)'],
  ['"><b>policy</b>', 'data:text/html,form'],
])('leads nowhere by the addresses %s and %s', async (policy, form) => {
  await setUp(policy, form);
  await expect.element(page.getByRole('button', { name: 'Download the form' })).toBeDisabled();
  await expect.element(page.getByText('Our complaints policy says')).toBeVisible();
  await expect.element(page.getByRole('link')).toHaveAccessibleName('help@example.com'); // the only one
});
