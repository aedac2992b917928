import { Component, inject, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { DialogService } from '@wv/design-system/dialog';
import { ModalComponent, ModalHeaderDirective } from '@wv/design-system/modal';
import { DocumentsRequestComponent } from './documents-request';

export const DOCUMENT_REQUEST_SHEET = 'document-request';

/** One request for documents, on a phone whose inbox holds nothing else. */
@Component({
  selector: 'app-documents-request-modal',
  imports: [DocumentsRequestComponent, ModalComponent, ModalHeaderDirective, TranslocoPipe],
  template: `
    <wv-ion-modal alwaysShowCloseButton>
      <h2 wvIonModalHeader>{{ 'notif_scc_AdditionalDocumentsRequired' | transloco }}</h2>
      <app-documents-request [notificationId]="notificationId()" (submitted)="close()" />
    </wv-ion-modal>
  `,
})
export class DocumentRequestSheet {
  readonly notificationId = input.required<string>();
  private readonly dialogs = inject(DialogService);

  protected close(): void {
    void this.dialogs.close(undefined, undefined, DOCUMENT_REQUEST_SHEET);
  }
}
