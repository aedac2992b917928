import { Component, input } from '@angular/core';
import { FormControl, Validators } from '@angular/forms';
import { followControl } from '@wv/design-system/value-control';
import { keepDraft } from '@wv/domains/shared/data-access';
import { SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { DocumentFieldComponent, DocumentUpload } from '@wv/file-upload';
import { type Observable, map } from 'rxjs';
import type { RequestedDocument } from './request-records';

/** A document that is still missing. Its file leaves with those of the others. */
@Component({
  selector: 'app-requested-document',
  imports: [DocumentFieldComponent, SafeSanitisedHtmlPipe],
  template: `
    <h2 dir="auto">{{ document().label }}</h2>
    <div class="markup" dir="auto" [innerHTML]="document().description | safeSanitisedHtml"></div>
    <wv-document-field [control]="file" [share]="upload.progress()" />
  `,
  styleUrl: './requested-document.css',
})
export class RequestedDocumentComponent {
  readonly document = input.required<RequestedDocument>();
  readonly notificationId = input.required<string>();

  protected readonly file = new FormControl<readonly File[] | null>(null, Validators.required);
  protected readonly upload = new DocumentUpload(() => ({
    type: this.document().type,
    reason: 'notification',
    notificationId: this.notificationId(),
  }));
  /** A file is chosen that the broker accepts. */
  readonly isReady = followControl(
    () => this.file,
    ({ valid, disabled }) => valid || disabled,
  );

  readonly draft = keepDraft(() => `${this.notificationId()} ${this.document().type}`, this.file, { isAlwaysKept: true });

  /** Resolves to the document's id, or null if it did not arrive; the field then says so. */
  send(): Observable<string | null> {
    return this.upload.send(this.file.value?.[0]).pipe(
      map((errors) => {
        if (errors) this.file.setErrors(errors);
        return errors ? null : this.upload.id;
      }),
    );
  }
}
