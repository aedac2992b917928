import { type Provider, signal } from '@angular/core';
import { AUTH_SERVICE_TOKEN, type AuthService } from '../auth-service';
import { POST_AUTH_RETURN_URL } from '../post-auth-return-url';

export const providePostAuthReturnUrlMock = (value: string | null = null): Provider => ({
  provide: POST_AUTH_RETURN_URL,
  useFactory: () => signal(value),
});

/** A session for tests: signed out, except for what you pass in. */
export const provideAuthServiceMock = (session: Partial<AuthService> = {}): Provider => ({
  provide: AUTH_SERVICE_TOKEN,
  useValue: {
    isAuthenticated: signal(false),
    accessToken: signal(null),
    clientId: signal(null),
    logout: () => undefined,
    ...session,
  } satisfies AuthService,
});
