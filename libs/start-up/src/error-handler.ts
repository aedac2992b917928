import { type ErrorHandler, Service, inject } from '@angular/core';
import { Logger } from '@wv/core/data-access';
import { ChunkErrorService } from '@wv/network';

/** Receives every uncaught error. Errors that were logged where they arose are not logged again. */
@Service()
export class LastErrorHandler implements ErrorHandler {
  private readonly logger = inject(Logger);
  private readonly chunks = inject(ChunkErrorService);

  handleError(error: unknown): void {
    if (this.chunks.checkForChunkLoadingError(error) || (error as { handled?: boolean } | null)?.handled) return;
    this.logger.error('[CORE] Unexpected error', error);
  }
}
