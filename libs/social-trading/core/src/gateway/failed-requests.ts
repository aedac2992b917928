import { HttpErrorResponse, type HttpInterceptorFn, type HttpRequest } from '@angular/common/http';
import { tap } from 'rxjs';

/** What the table of refusals asks about a request. */
export type FailedRequest = Pick<HttpRequest<unknown>, 'url' | 'method' | 'headers'>;

const requests = new WeakMap<object, FailedRequest>();

/** Remembers which request each error belongs to, since the error itself doesn't say. */
export const failedRequestsInterceptor: HttpInterceptorFn = (request, next) =>
  next(request).pipe(
    tap({
      error: (error) => {
        if (error instanceof HttpErrorResponse) requests.set(error, request);
      },
    }),
  );

/** The request of this library that failed with this error. */
export const requestOf = (error: object): FailedRequest | undefined => requests.get(error);
