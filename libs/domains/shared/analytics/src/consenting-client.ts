import { effect, inject, untracked } from '@angular/core';
import type { CookieSettings } from '@wv/domains/shared/ui-features/cookie-modal';
import { UserStore } from '@wv/domains/shared/user';
import { ConsentCookieService } from './consent-cookie.service';

/** Hands over the client while they allow this kind of cookie, and otherwise nobody. Needs an injection context. */
export function followConsentingClient(kind: keyof CookieSettings, follow: (client: number | null) => void): void {
  const consent = inject(ConsentCookieService).choice;
  const { profileId } = inject(UserStore);
  effect(() => {
    const client = consent()[kind] ? profileId() : null;
    untracked(() => follow(client));
  });
}
