import type { Provider } from '@angular/core';
import { AUTH_SERVICE_TOKEN } from '@wv/tokens/auth';
import { AuthStore } from './auth.store';

/** Lets lower libraries read the session. */
export const provideAuthService = (): Provider => ({ provide: AUTH_SERVICE_TOKEN, useExisting: AuthStore });
