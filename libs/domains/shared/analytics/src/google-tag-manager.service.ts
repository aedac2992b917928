import { Service } from '@angular/core';

type Consent = 'granted' | 'denied';
type TagCommand = (command: 'consent', action: 'update', consent: Record<string, Consent>) => void;

const wordOf = (isAllowed: boolean): Consent => (isAllowed ? 'granted' : 'denied');

/** Tells the tag manager what it may do. The page defines its command before any other script runs. */
@Service()
export class GoogleTagManagerService {
  updateUserConsent({ isAnalytical, isPromotional }: { isAnalytical: boolean; isPromotional: boolean }): void {
    const advertising = wordOf(isPromotional);
    (globalThis as { gtag?: TagCommand }).gtag?.('consent', 'update', {
      analytics_storage: wordOf(isAnalytical),
      ad_storage: advertising,
      ad_user_data: advertising,
      ad_personalization: advertising,
    });
  }
}
