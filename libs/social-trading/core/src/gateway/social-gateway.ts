import { provideHttpClient, withInterceptors, withRequestsMadeViaParent } from '@angular/common/http';
import { EnvironmentInjector, InjectionToken, createEnvironmentInjector, inject } from '@angular/core';
import { Gateway, type Reading } from '@wv/core/data-access';
import type * as z from 'zod/mini';
import { ST_ENVIRONMENT } from './environment';
import { failedRequestsInterceptor } from './failed-requests';
import { sessionCheckInterceptor } from './session-check.interceptor';

/** The same door to the broker's gateway as everywhere, behind this library's own headers. */
export const SOCIAL_GATEWAY = new InjectionToken<Gateway>('SOCIAL_GATEWAY', {
  providedIn: 'root',
  factory: () => {
    const http = provideHttpClient(
      withInterceptors([sessionCheckInterceptor, failedRequestsInterceptor]),
      withRequestsMadeViaParent(),
    );
    return createEnvironmentInjector([http, Gateway], inject(EnvironmentInjector)).get(Gateway);
  },
});

/** Where the paths of `ApiConfigFlat` begin. */
export function injectBaseUrl(): string {
  const { mock, apiBasePath, subDomainBase } = inject(ST_ENVIRONMENT);
  return mock.enabled ? '' : apiBasePath.replace('{{subDomainBase}}', subDomainBase);
}

/** `Gateway` for the paths of `ApiConfigFlat`. Answers come without their envelope, unless a call says otherwise. */
export function injectSocialGateway() {
  const [gateway, baseUrl] = [inject(SOCIAL_GATEWAY), injectBaseUrl()];
  const through =
    (method: 'get' | 'post' | 'put' | 'patch' | 'delete') =>
    <Schema extends z.core.$ZodType>(path: string, schema: Schema, { headers, params, ...call }: Reading = {}) =>
      gateway[method](`${baseUrl}/${path}`, schema, {
        tag: `[SOCIAL TRADING] ${method} ${path}`,
        unwrap: true,
        params,
        // By this header the table of refusals finds the row of a path that names something.
        headers: { ...(params && { params: JSON.stringify(params) }), ...headers },
        ...call,
      });
  return { get: through('get'), post: through('post'), put: through('put'), patch: through('patch'), delete: through('delete') };
}
