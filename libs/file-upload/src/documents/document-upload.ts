import { inject, signal } from '@angular/core';
import type { AsyncValidatorFn, ValidationErrors } from '@angular/forms';
import { failureOf } from '@wv/core/data-access';
import { type Observable, catchError, defer, finalize, map, of } from 'rxjs';
import { FileUploadApiService } from './file-upload-api.service';

export interface DocumentKind {
  /** The key of the document type that the gateway asked for. */
  type: string;
  reason: string;
  /** The notification that asked for it. */
  notificationId?: string;
}

/** Sends the document that is chosen in a `wv-file-upload`. Needs an injection context. */
export class DocumentUpload {
  /** The document that was chosen last and has arrived, as the gateway calls it. */
  id = '';
  private readonly api = inject(FileUploadApiService);
  private readonly share = signal<number | null>(null);

  /** From 0 to 1; null while nothing is on its way. */
  readonly progress = this.share.asReadonly();

  /** @param describe What the document is; asked with each choice. */
  constructor(private readonly describe: () => DocumentKind) {}

  /** For the form control, which waits for the upload once its own checks have passed. Another choice, or none, breaks it off. */
  readonly whenChosen: AsyncValidatorFn = ({ value }) => this.send((value as readonly File[] | null)?.[0]);

  /** Resolves to the errors of the form control. A file that has arrived is not sent again. */
  send(file: File | undefined): Observable<ValidationErrors | null> {
    if (!file) return of(null);
    const known = this.api.ids.get(file);
    if (known) {
      this.id = known;
      return of(null);
    }
    const { type, reason, notificationId } = this.describe();
    const body = new FormData();
    body.set('document', file);
    body.set('type', type);
    body.set('reason', reason);
    if (notificationId) body.set('notification-id', notificationId);
    return defer(() => {
      this.share.set(0);
      return this.api.uploadFile(body, (share) => this.share.set(share));
    }).pipe(
      map(({ data }) => {
        this.id = data.metadata.id;
        this.api.ids.set(file, this.id);
        return null;
      }),
      catchError((error) => of(failureOf(error) === 'refused' ? { externalError: true } : { lineError: true })),
      finalize(() => this.share.set(null)),
    );
  }
}
