import { HttpTestingController } from '@angular/common/http/testing';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FilesService } from '@members-area/data-access-account-management';
import { API, settings } from '@wv/core/config';
import { PwaInfoStore } from '@wv/domains/shared/data-access';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import { UserStore } from '@wv/domains/shared/user';
import { provideTestGateway, showPanelPage } from '@wv/testing';
import { page } from 'vitest/browser';
import en from '../../i18n/en.json';
import { ComplaintPage } from './complaint.page';

const POLICY = 'https://www.example.com/policy.pdf?a=1&b=2';
const FORM = 'https://www.example.com/form.pdf';

async function setUp(policy: string | null, form: string | null) {
  const email = [{ type: 'support', language: null, default: true, email: 'help@example.com' }];
  const received = { downloadPdf: vi.fn(), genericError: vi.fn() };
  await showPanelPage(ComplaintPage, en, [
    provideTestGateway(),
    { provide: FilesService, useValue: received },
    { provide: NotificationController, useValue: received },
    { provide: UserStore, useValue: { preferredLanguage: signal('en') } },
    { provide: PwaInfoStore, useValue: { email: signal(email), isLoading: signal(false) } },
  ]);
  const documents = [
    { id: 'vz_complaints_handling_policy', title: '', url: policy },
    { id: 'vz_complaints_form', title: '', url: form },
  ];
  const request = await vi.waitFor(() => TestBed.inject(HttpTestingController).expectOne(API.users.legalTerms));
  request.flush({ generalTitle: null, categories: [{ title: null, documents }] });
  return received;
}

it('links the policy and the form', async () => {
  await setUp(POLICY, FORM);
  await expect.element(page.getByRole('link', { name: 'complaints policy' })).toHaveAttribute('href', POLICY);
  await expect.element(page.getByRole('link', { name: 'Download the form' })).toHaveAttribute('href', FORM);
  await expect.element(page.getByRole('link', { name: 'help@example.com' })).toBeVisible();
});

it('saves the form under its translated name, and links it when it could not be read', async () => {
  Object.assign(settings, { legalDocuments: 'https://www.example.com' });
  const answers = [new Response('%PDF'), new Response('No such file', { status: 404 })];
  const fetched = vi.spyOn(window, 'fetch').mockImplementation(async () => answers.shift() ?? Response.error());
  onTestFinished(() => {
    Object.assign(settings, { legalDocuments: '' });
    fetched.mockRestore();
  });
  const { downloadPdf, genericError } = await setUp(POLICY, FORM);
  const button = page.getByRole('button', { name: 'Download the form' });
  await button.click();
  await vi.waitFor(() => expect(downloadPdf).toHaveBeenCalledWith(btoa('%PDF'), en.zidu_legalDocs_complaintsForm));

  await button.click();
  await expect.element(page.getByRole('link', { name: 'Download the form' })).toHaveAttribute('href', FORM);
  expect([downloadPdf.mock.calls.length, genericError.mock.calls.length]).toEqual([1, 1]);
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
