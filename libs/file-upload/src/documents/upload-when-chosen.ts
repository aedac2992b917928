import { inject } from '@angular/core';
import type { AsyncValidatorFn, ValidationErrors } from '@angular/forms';
import { Observable, catchError, map, of } from 'rxjs';
import { FileUploadApiService } from './file-upload-api.service';

export interface DocumentKind {
  /** The key of the document type that the gateway asked for. */
  type: string;
  reason: string;
}

/**
 * For the form control of a `wv-file-upload` that takes one document: sends it as soon as it has passed the control's own
 * checks. Another choice, or none, breaks the upload off. Needs an injection context.
 * @param adopt Hears the id of the uploaded document.
 */
export function uploadWhenChosen({ type, reason }: DocumentKind, adopt: (id: string) => void): AsyncValidatorFn {
  const api = inject(FileUploadApiService);
  let uploaded: File | undefined;
  return ({ value }): Observable<ValidationErrors | null> => {
    const [file] = (value ?? []) as readonly File[];
    // Forms check again when they are enabled, for example.
    if (!file || file === uploaded) return of(null);
    const body = new FormData();
    body.set('document', file);
    body.set('type', type);
    body.set('reason', reason);
    return api.uploadFile(body).pipe(
      map(({ data }) => {
        uploaded = file;
        adopt(data.metadata.id);
        return null;
      }),
      catchError(() => of({ externalError: true })),
    );
  };
}
