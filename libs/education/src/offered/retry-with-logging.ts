import { HttpErrorResponse } from '@angular/common/http';
import type { Logger } from '@wv/core/data-access';
import { type MonoTypeOperatorFunction, retry, tap, throwError, timer } from 'rxjs';

/** Asks again when no answer came or the server failed: for what may be sent twice. The last failure is logged and passed on. */
export const retryWithLogging =
  <Answer>(logger: Logger, message: string, count = 3, delay = 1000, grows = true): MonoTypeOperatorFunction<Answer> =>
  (request) =>
    request.pipe(
      retry({
        count,
        delay: (error: unknown, attempt) => {
          const isPassing = error instanceof HttpErrorResponse && (!error.status || (error.status >= 500 && error.status < 600));
          if (!isPassing) return throwError(() => error);
          const wait = grows ? delay * attempt ** 2 : delay;
          logger.warn(`Retrying request ${error.url} - attempt #${attempt} in ${wait}ms`);
          return timer(wait);
        },
      }),
      tap({ error: (error) => logger.error(message, error) }),
    );
