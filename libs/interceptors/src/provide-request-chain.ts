import { provideHttpClient, withInterceptors } from '@angular/common/http';
import { EnvironmentProviders } from '@angular/core';
import { activeAccountInterceptor } from './active-account.interceptor';
import { gatewayInterceptor } from './gateway.interceptor';
import { renewalInterceptor } from './renewal.interceptor';

/** The way of every request, in this order; the answer takes it backwards. */
export const provideRequestChain = (): EnvironmentProviders =>
  provideHttpClient(withInterceptors([activeAccountInterceptor, renewalInterceptor, gatewayInterceptor]));
