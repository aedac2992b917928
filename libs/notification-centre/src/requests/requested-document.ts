import { Component, DestroyRef, type OnInit, inject, input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, Validators } from '@angular/forms';
import { followControl } from '@wv/design-system/value-control';
import { SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { DocumentFieldComponent, DocumentUpload } from '@wv/file-upload';
import { type Observable, map } from 'rxjs';
import { DocumentRequestsStore } from './document-requests.store';
import type { RequestedDocument } from './request-records';

/** A document that is still missing. Its file leaves with those of the others. */
@Component({
  selector: 'app-requested-document',
  imports: [DocumentFieldComponent, SafeSanitisedHtmlPipe],
  template: `
    <h2 dir="auto">{{ document().label }}</h2>
    <div class="markup" dir="auto" [innerHTML]="document().description | safeSanitisedHtml"></div>
    <wv-document-field data-kept [control]="file" [share]="upload.progress()" />
  `,
  styleUrl: './requested-document.css',
})
export class RequestedDocumentComponent implements OnInit {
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

  private readonly requests = inject(DocumentRequestsStore);
  private readonly lifetime = inject(DestroyRef);

  ngOnInit(): void {
    const name = `${this.notificationId()} ${this.document().type}`;
    const kept = this.requests.chosenFiles().get(name);
    if (kept) {
      this.file.markAsDirty(); // else it would look like an empty field
      this.file.setValue(kept);
    }
    this.file.valueChanges
      .pipe(takeUntilDestroyed(this.lifetime))
      .subscribe((files) => this.requests.keepFiles(name, this.file.valid ? files : null));
  }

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
