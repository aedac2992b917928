import { HttpErrorResponse, type HttpInterceptorFn, HttpResponse } from '@angular/common/http';
import { ACCOUNT_HEADER } from '@wv/core/data-access';
import { catchError, defer, throwError } from 'rxjs';

/** An answer under way since before the application had loaded, and in whose name it was asked for: see `shell/public/before.js`. */
export interface EarlyAnswer {
  readonly authorization: string;
  readonly account: string | null;
  /** There is no body if the gateway refused. */
  readonly answer: Promise<{ status: number; body?: unknown }>;
}

/**
 * Hands over what the page itself has asked for already: once, and only to the same client with the same token and account.
 * A refused token is reported like any other, which renews it; after any other failure the gateway is asked again.
 */
export const earlyAnswerInterceptor: HttpInterceptorFn = (request, next) => {
  const { earlyAnswers = {} } = globalThis as { earlyAnswers?: Record<string, EarlyAnswer> };
  const { [request.urlWithParams]: early } = earlyAnswers;
  if (!early || request.method !== 'GET') return next(request);
  delete earlyAnswers[request.urlWithParams];
  const { headers } = request;
  if (headers.get('Authorization') !== early.authorization || headers.get(ACCOUNT_HEADER) !== early.account) return next(request);

  const read = async () => {
    const { status, body } = await early.answer;
    const url = request.urlWithParams;
    if (status === 401) throw new HttpErrorResponse({ status, url });
    if (!body) throw new Error(`${url} answered ${status}`);
    return new HttpResponse({ status, url, body });
  };
  return defer(read).pipe(catchError((error) => (error instanceof HttpErrorResponse ? throwError(() => error) : next(request))));
};
