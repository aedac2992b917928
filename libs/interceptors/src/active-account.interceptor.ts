import type { HttpInterceptorFn } from '@angular/common/http';
import { inject } from '@angular/core';
import { ACCOUNT_HEADER } from '@wv/core/data-access';
import { UserStore } from '@wv/domains/shared/user';
import { isGatewayPath } from './gateway-path';

/** Names the active trading account, unless the caller has named one. A repeated request keeps the account it began with. */
export const activeAccountInterceptor: HttpInterceptorFn = (request, next) => {
  if (!isGatewayPath(request.url) || request.headers.has(ACCOUNT_HEADER)) return next(request);
  const id = inject(UserStore).tradingAccountId();
  return next(id ? request.clone({ setHeaders: { [ACCOUNT_HEADER]: String(id) } }) : request);
};
