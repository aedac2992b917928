import type { HttpInterceptorFn } from '@angular/common/http';
import { HandledErrorContextToken } from '@wv/domains/shared/data-access';
import { tap } from 'rxjs';

/** Errors that the caller handles are not reported anywhere else. */
export const handledErrorInterceptor: HttpInterceptorFn = (request, next) =>
  request.context.get(HandledErrorContextToken)
    ? next(request).pipe(tap({ error: (error) => void (error.handled = true) }))
    : next(request);
