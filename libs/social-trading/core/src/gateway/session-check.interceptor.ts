import type { HttpInterceptorFn } from '@angular/common/http';
import { inject } from '@angular/core';
import { ACCOUNT_HEADER, NEEDS_SESSION } from '@wv/core/data-access';
import { ApiConfigFlat } from './api-config-flat';
import { TradedAccount } from './traded-account';

/** Runs first for this library's requests, so the account that it names wins, even if it names none. */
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
