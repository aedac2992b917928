import { provideHttpClient } from '@angular/common/http';
import { provideHttpClientTesting } from '@angular/common/http/testing';
import type { EnvironmentProviders, Provider } from '@angular/core';
import { Logger } from '@wv/core/data-access';

/** Requests wait for the test to answer them through `HttpTestingController`; what is logged goes to `log`, or nowhere. */
export function provideTestGateway(log: Partial<Logger> = {}): (Provider | EnvironmentProviders)[] {
  const silence = () => undefined;
  const silent = { info: silence, warn: silence, error: silence, fatal: silence, setCustomAttribute: silence };
  return [provideHttpClient(), provideHttpClientTesting(), { provide: Logger, useValue: { ...silent, ...log } }];
}
