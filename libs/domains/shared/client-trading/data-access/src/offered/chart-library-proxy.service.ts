import { DestroyRef, Service, inject, signal } from '@angular/core';
import { Logger } from '@wv/core/data-access';
import { Subject, firstValueFrom } from 'rxjs';

/** Passes a chart's request for the order dialog to its screen, and returns the screen's answer. */
@Service({ autoProvided: false })
export class ChartLibraryProxyService {
  private readonly logger = inject(Logger);
  private readonly requests = new Subject<unknown>();
  private readonly answers = new Subject<unknown>();
  private readonly waiting = signal<unknown>(undefined);

  readonly showOrderDialog$ = this.requests.asObservable();
  /** The newest request that waits for an answer. */
  readonly lastOrderDialogOptions = this.waiting.asReadonly();

  constructor() {
    inject(DestroyRef).onDestroy(() => {
      this.answers.next(false);
      this.answers.complete();
      this.requests.complete();
    });
  }

  async handleShowOrderDialog(request: unknown): Promise<unknown> {
    this.logger.log('[TRADING][ChartLibraryProxyService][handleShowOrderDialog]', { data: request });
    this.waiting.set(request);
    // Listens first: the screen may answer at once.
    const answer = firstValueFrom(this.answers, { defaultValue: false });
    this.requests.next(request);
    const result = await answer;
    this.waiting.set(undefined);
    return result;
  }

  /** Replies to all waiting requests. */
  resolve(result: unknown): void {
    this.answers.next(result);
  }
}
