import { HttpTestingController } from '@angular/common/http/testing';
import { CUSTOM_ELEMENTS_SCHEMA } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TranslocoPipe } from '@jsverse/transloco';
import { API } from '@wv/core/config';
import { ListStateComponent } from '@wv/domains/shared/ui';
import { provideTestGateway, provideTestTexts } from '@wv/testing';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import texts from '../../i18n/en.json';
import { DocumentCardComponent } from './document-card';
import { UploadedDocumentsComponent } from './uploaded-documents.page';

it('shows a document that the client has sent, even if its kind and status are new', async () => {
  TestBed.configureTestingModule({ providers: [provideTestTexts(texts), provideTestGateway(), provideAuthServiceMock()] });
  TestBed.overrideComponent(UploadedDocumentsComponent, {
    set: { imports: [DocumentCardComponent, ListStateComponent, TranslocoPipe], schemas: [CUSTOM_ELEMENTS_SCHEMA] },
  });
  const page = TestBed.createComponent(UploadedDocumentsComponent);
  TestBed.tick();
  const document = { id: '1', type: 'Selfie', fileName: 'me.jpg', status: 'Screening', date: '2030-01-01T10:00:00Z' };
  TestBed.inject(HttpTestingController)
    .expectOne(API.users.uploadedDocuments)
    .flush({ data: { documents: [document] } });
  await page.whenStable();
  expect((page.nativeElement as HTMLElement).textContent).toContain('me.jpg');
});
