import { type WritableSignal, signal } from '@angular/core';
import { type Observable, defer, finalize } from 'rxjs';

/** The base of services that tell their screens about their own requests. */
export abstract class LoadingStateService {
  private readonly loading = signal(false);
  private readonly submitting = signal(false);

  readonly isLoading = this.loading.asReadonly();
  readonly isFormSubmitting = this.submitting.asReadonly();

  setIsLoading(loading: boolean): void {
    this.loading.set(loading);
  }
  setIsSubmitting(submitting: boolean): void {
    this.submitting.set(submitting);
  }

  /** The same request; `isLoading` tells that it is under way. */
  protected trackLoading<Answer>(request: Observable<Answer>): Observable<Answer> {
    return track(request, this.loading);
  }
  /** The same for `isFormSubmitting`. */
  protected trackSubmitting<Answer>(request: Observable<Answer>): Observable<Answer> {
    return track(request, this.submitting);
  }
}

const track = <Answer>(request: Observable<Answer>, isRunning: WritableSignal<boolean>): Observable<Answer> =>
  defer(() => {
    isRunning.set(true);
    return request.pipe(finalize(() => isRunning.set(false)));
  });
