import { type EnvironmentProviders, inject, provideEnvironmentInitializer } from '@angular/core';
import { AppsflyerService } from '../attribution/appsflyer.service';

/** Starts the attribution service with the application. */
export const appsflyerInitializer = (): EnvironmentProviders =>
  provideEnvironmentInitializer(() => inject(AppsflyerService).init());
