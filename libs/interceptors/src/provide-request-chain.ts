import { provideHttpClient, withInterceptors } from '@angular/common/http';
import type { EnvironmentProviders } from '@angular/core';
import { NoNetworkInterceptor } from '@wv/network';
import { activeAccountInterceptor } from './active-account.interceptor';
import { earlyAnswerInterceptor } from './early-answer.interceptor';
import { gatewayInterceptor } from './gateway.interceptor';
import { handledErrorInterceptor } from './handled-error.interceptor';
import { renewalInterceptor } from './renewal.interceptor';
import { uploadInterceptor } from './upload.interceptor';

/** The way of every request, in this order. Only `gatewayInterceptor` turns the path of the endpoint table into an address. */
export const provideRequestChain = (): EnvironmentProviders =>
  provideHttpClient(
    withInterceptors([
      handledErrorInterceptor,
      NoNetworkInterceptor,
      activeAccountInterceptor,
      renewalInterceptor,
      gatewayInterceptor,
      earlyAnswerInterceptor,
      uploadInterceptor,
    ]),
  );
