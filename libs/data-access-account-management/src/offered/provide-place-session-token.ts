import { type EnvironmentProviders, provideEnvironmentInitializer } from '@angular/core';
import { injectPlaceSessionToken } from '../input-aids/place-session-token';

/** Computes the token with the start of the application. Otherwise that begins with the first who needs it. */
export const providePlaceSessionToken = (): EnvironmentProviders =>
  provideEnvironmentInitializer(() => void injectPlaceSessionToken());
