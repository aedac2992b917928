import { Component, computed, input, signal } from '@angular/core';
import { FormControl, Validators } from '@angular/forms';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { followControl } from '@wv/design-system/value-control';
import { DocumentCardComponent } from '@wv/documents';
import { keepDraft } from '@wv/domains/shared/data-access';
import { SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { DocumentFieldComponent, DocumentUpload } from '@wv/file-upload';
import { DOCUMENT_STATES } from './document-states';
import type { RequestedDocument } from './request-records';

/**
 * A document that has not been submitted yet. It is uploaded as soon as it is chosen: a phone may load the page anew while its
 * camera is open for the next one.
 */
@Component({
  selector: 'app-requested-document',
  imports: [ButtonComponent, DocumentCardComponent, DocumentFieldComponent, SafeSanitisedHtmlPipe, TranslocoPipe],
  template: `
    @if (uploaded(); as earlier) {
      @let status = document().status;
      <app-document-card [kind]="document().label" [fileName]="earlier.fileName ?? ''" [state]="status && states[status]" />
      <button wvIonButton type="button" size="24" buttonHierarchy="linkColor" (click)="isReplacing.set(true)">
        {{ 'file_upload_replace' | transloco }}
      </button>
    } @else {
      <h2 dir="auto">{{ document().label }}</h2>
      <div class="markup" dir="auto" [innerHTML]="document().description | safeSanitisedHtml"></div>
      <wv-document-field [control]="file" [share]="upload.progress()" />
    }
  `,
  styleUrl: './requested-document.css',
})
export class RequestedDocumentComponent {
  readonly document = input.required<RequestedDocument>();
  readonly notificationId = input.required<string>();

  protected readonly states = DOCUMENT_STATES;
  protected readonly upload = new DocumentUpload(() => ({
    type: this.document().type,
    reason: 'notification',
    notificationId: this.notificationId(),
  }));
  protected readonly file = new FormControl<readonly File[] | null>(null, Validators.required, this.upload.whenChosen);
  private readonly isChosen = followControl(
    () => this.file,
    ({ value }) => !!value?.length,
  );
  protected readonly isReplacing = signal(false);
  /** What the gateway has from an earlier visit, unless the client wants to send another file. */
  protected readonly uploaded = computed(() => {
    const [earlier] = this.document().metadata ?? [];
    return earlier?.uploadedAt && earlier.id && !this.isReplacing() && !this.isChosen() ? earlier : undefined;
  });
  private readonly isAccepted = followControl(
    () => this.file,
    ({ valid }) => valid,
  );
  /** The gateway has a file. */
  readonly isReady = computed(() => !!this.uploaded() || !!this.isAccepted());

  readonly draft = keepDraft(() => `${this.notificationId()} ${this.document().type}`, this.file, { isAlwaysKept: true });

  /** What the gateway calls the file. */
  get id(): string {
    return this.uploaded()?.id ?? this.upload.id;
  }
}
