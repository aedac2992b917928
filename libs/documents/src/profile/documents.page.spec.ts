import { CUSTOM_ELEMENTS_SCHEMA, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TranslocoPipe } from '@jsverse/transloco';
import { PageMenuComponent } from '@wv/account-forms';
import { BrandConfigService } from '@wv/domains/shared/data-access';
import { SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { UserStore } from '@wv/domains/shared/user';
import { provideTestTexts } from '@wv/testing';
import texts from '../../i18n/en.json';
import { UploadDocumentsOptionsComponent } from './documents.page';
import { ProfileVerificationNavigationService } from './profile-verification-navigation.service';

it.each([
  { status: 'NotStarted', mayUpload: true },
  { status: 'Started', mayUpload: false },
  { status: undefined, mayUpload: true },
])('offers to upload documents at the status $status: $mayUpload', async ({ status, mayUpload }) => {
  const validate = vi.fn(() => Promise.resolve());
  TestBed.configureTestingModule({
    providers: [
      provideTestTexts(texts),
      { provide: BrandConfigService, useValue: { getBuildType: () => 'WV' } },
      { provide: ProfileVerificationNavigationService, useValue: { validate } },
      { provide: SidebarService, useValue: {} },
      { provide: UserStore, useValue: { validationState: signal(status && { status }) } },
    ],
  });
  TestBed.overrideComponent(UploadDocumentsOptionsComponent, {
    set: { imports: [PageMenuComponent, TranslocoPipe], schemas: [CUSTOM_ELEMENTS_SCHEMA] },
  });
  const page = TestBed.createComponent(UploadDocumentsOptionsComponent);
  await page.whenStable();
  const buttons = [...(page.nativeElement as HTMLElement).querySelectorAll('button')];
  buttons.find(({ textContent }) => textContent.includes('Upload documents'))?.click();
  expect(validate).toHaveBeenCalledTimes(mayUpload ? 1 : 0);
});
