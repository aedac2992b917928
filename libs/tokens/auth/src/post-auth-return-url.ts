import { InjectionToken, type WritableSignal, inject, signal } from '@angular/core';

/** The address to open after log-in. */
export const POST_AUTH_RETURN_URL = new InjectionToken<WritableSignal<string | null>>('POST_AUTH_RETURN_URL', {
  providedIn: 'root',
  factory: () => signal(null),
});

export const injectPostAuthReturnUrl = (): WritableSignal<string | null> => inject(POST_AUTH_RETURN_URL);
