import type { HttpInterceptorFn } from '@angular/common/http';
import { inject } from '@angular/core';
import { ACCOUNT_HEADER, NEEDS_SESSION } from '@wv/core/data-access';
import { ApiConfigFlat } from './api-config-flat';
import { TradedAccount } from './traded-account';

/** Comes first on the way of this library's requests, so the account named here holds, also when it is none. */
export const sessionCheckInterceptor: HttpInterceptorFn = (request, next) => {
  const { maintenanceStatus, regApiUsersloginEmail, regApiUsersloginMt5 } = inject(ApiConfigFlat);
  const isOpenToVisitors = [maintenanceStatus, regApiUsersloginEmail, regApiUsersloginMt5].some((path) =>
    request.url.endsWith(path),
  );
  return next(
    request.clone({
      context: request.context.set(NEEDS_SESSION, !isOpenToVisitors),
      setHeaders: {
        'X-Session-Check': 'pwa',
        'X-St-Request-Id': crypto.randomUUID(),
        OnlyRTC: 'true',
        [ACCOUNT_HEADER]: String(inject(TradedAccount).read() ?? ''),
      },
    }),
  );
};
