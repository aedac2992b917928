// Offered to applications that are built elsewhere; no page here needs these.
import { signal, type Provider } from '@angular/core';
import { POST_AUTH_RETURN_URL } from './post-auth-return-url';

export const providePostAuthReturnUrlMock = (value: string | null = null): Provider => ({
  provide: POST_AUTH_RETURN_URL,
  useFactory: () => signal(value),
});
