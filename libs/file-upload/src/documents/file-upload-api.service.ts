import { Service, computed, inject, signal } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway, failureOf } from '@wv/core/data-access';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import { type Observable, defer, finalize, tap } from 'rxjs';
import * as z from 'zod/mini';

/** In ms: 5 MB over a poor mobile line. */
const LONGEST_UPLOAD = 300_000;

const UploadAnswerSchema = z
  .object({
    data: z.object({
      profile_id: z.number(),
      metadata: z.object({
        id: z.string(),
        type: z.string(),
        file_name: z.string(),
        file_size: z.number(),
        mime_type: z.string(),
        reason: z.string(),
        notification_id: z.nullable(z.string()),
        uploaded_at: z.number(),
        submitted_at: z.nullable(z.number()),
      }),
    }),
  })
  .check(z.describe('UploadAnswer'));
export type UploadAnswer = z.output<typeof UploadAnswerSchema>;

/** Brings documents to the broker: each is uploaded first, and then they are submitted for review together. */
@Service()
export class FileUploadApiService {
  private readonly gateway = inject(Gateway);
  private readonly notifications = inject(NotificationController);
  private readonly running = signal(0);

  readonly isLoading = computed(() => this.running() > 0);
  /** What the gateway calls the files that have arrived: none is sent twice, even if the client comes back to its form. */
  readonly ids = new WeakMap<File, string>();

  /**
   * Unsubscribing breaks the upload off.
   * @param onProgress Hears what share has been sent, from 0 to 1.
   */
  uploadFile(body: FormData, onProgress: (share: number) => void = () => undefined): Observable<UploadAnswer> {
    return this.count(
      this.gateway.post(API.users.uploadFile, UploadAnswerSchema, {
        tag: '[ONBOARDING] Error on uploading file:',
        body,
        headers: { enctype: 'multipart/form-data' },
        timeout: LONGEST_UPLOAD,
        onProgress,
      }),
    );
  }

  /** Tells the client when it fails. */
  submitFile(body: { document_ids: readonly string[] }): Observable<unknown> {
    const call = { tag: '[ONBOARDING] Error on document submission:', body };
    return this.count(this.gateway.post(API.users.documentSubmission, z.unknown(), call)).pipe(
      tap({
        error: (error) => {
          const text = failureOf(error) === 'lost' ? 'doc_validation_unsure' : 'doc_validation_errorOnDocuments';
          this.notifications.warning({ text });
        },
      }),
    );
  }

  /** However the call ends, the others keep the service busy. */
  private count<Answer>(call: Observable<Answer>): Observable<Answer> {
    return defer(() => {
      this.running.update((count) => count + 1);
      return call.pipe(finalize(() => this.running.update((count) => count - 1)));
    });
  }
}
