import type { HttpInterceptorFn } from '@angular/common/http';
import { inject } from '@angular/core';
import { ACCOUNT_HEADER, NEEDS_SESSION } from '@wv/core/data-access';
import { TradedAccount } from './traded-account';

/** Comes first on the way of this library's requests, so the account named here holds, also when it is none. */
export const sessionCheckInterceptor: HttpInterceptorFn = (request, next) =>
  next(
    request.clone({
      context: request.context.set(NEEDS_SESSION, true),
      setHeaders: {
        'X-Session-Check': 'pwa',
        'X-St-Request-Id': crypto.randomUUID(),
        OnlyRTC: 'true',
        [ACCOUNT_HEADER]: String(inject(TradedAccount).read() ?? ''),
      },
    }),
  );
