import { Service, inject } from '@angular/core';
import { Title } from '@angular/platform-browser';
import { settings } from '@wv/core/config';
import { Logger } from '@wv/core/data-access';
import { getNativePlugin, isPhoneShell, loadScript } from '@wv/core/util';
import type { Subscription } from 'rxjs';
import { CONVERSIONS, GtmMobileEventNames, PAGE_VIEW } from './gtm-events';
import { injectPagePath$ } from './page-address';
import { withoutPrivateFields } from './private-fields';

type Consent = 'granted' | 'denied';
type TagCommand = (command: 'consent', action: 'update', consent: Record<string, Consent>) => void;

/** What the tag manager reads; the page defines it before any other script runs. */
interface TagPage {
  dataLayer?: unknown[];
  gtag?: TagCommand;
}

interface NativeAnalytics {
  logEvent(event: { name: string; params: Record<string, unknown> }): Promise<void>;
}

export interface TagEvent {
  event: string;
  eventValue?: string;
  enhanced_conversions?: Record<string, unknown>;
  [field: string]: unknown;
}

interface Consents {
  isAnalytical?: boolean;
  isPromotional: boolean;
}

const wordOf = (isAllowed: boolean): Consent => (isAllowed ? 'granted' : 'denied');

const consentOf = (isAnalytical: boolean, isPromotional: boolean): Record<string, Consent> => ({
  analytics_storage: wordOf(isAnalytical),
  ad_storage: wordOf(isPromotional),
  ad_user_data: wordOf(isPromotional),
  ad_personalization: wordOf(isPromotional),
});

/** The one door to the tag manager, in the phone shell to the native analytics. Nothing leaves before the client has allowed it. */
@Service()
export class GoogleTagManagerService {
  private readonly logger = inject(Logger);
  private readonly page = globalThis as TagPage;
  /** Nothing until the client has answered. */
  private consent?: Consents;
  private isLoaded = false;
  private lastPage?: string;
  /** Page views that wait for the answer of the phone's owner. */
  private readonly pending: Record<string, unknown>[] = [];
  private readonly title = inject(Title);
  private readonly path$ = injectPagePath$();
  private following?: Subscription;

  /** Begins to report the pages of a phone. The tag manager sees those of a browser by itself. */
  init(): void {
    if (isPhoneShell())
      this.following ??= this.path$.subscribe(async (path) => {
        await null; // the router sets the title after it has announced the page
        const page_location = `http://localhost${path}`;
        this.pending.push({ page_title: this.title.getTitle(), page_location, page_referrer: this.lastPage });
        this.lastPage = page_location;
        this.reportPages();
      });
  }

  /** What is not named stays as it is. */
  updateUserConsent({ isAnalytical = !!this.consent?.isAnalytical, isPromotional }: Consents): void {
    this.consent = { isAnalytical, isPromotional };
    this.reportPages();
    if (isAnalytical || isPromotional) this.load();
    this.page.gtag?.('consent', 'update', consentOf(isAnalytical, isPromotional));
  }

  sendEvent(record: TagEvent): void {
    const { isAnalytical, isPromotional } = this.consent ?? {};
    const isConversion = CONVERSIONS.includes(record.event); // what advertising is measured by
    if (!isAnalytical && !(isPromotional && isConversion)) return;
    if (!isPhoneShell()) {
      this.page.dataLayer?.push(withoutPrivateFields(record));
      return;
    }
    const { event, eventValue, enhanced_conversions } = record;
    const params = withoutPrivateFields({ event_value: eventValue, ...enhanced_conversions });
    this.tellPhone(GtmMobileEventNames[event] ?? event, params);
  }

  private reportPages(): void {
    if (!this.consent) return;
    const pages = this.pending.splice(0);
    if (this.consent.isAnalytical) for (const page of pages) this.tellPhone(PAGE_VIEW, page);
  }

  private tellPhone(name: string, params: Record<string, unknown>): void {
    getNativePlugin<NativeAnalytics>('FirebaseAnalytics')
      ?.logEvent({ name, params })
      .catch((error) => this.logger.warn('[Analytics] sending an event', error));
  }

  private load(): void {
    if (this.isLoaded || !settings.tagManagerScript || isPhoneShell()) return;
    this.isLoaded = true;
    loadScript(settings.tagManagerScript).catch((error) => this.logger.warn('[Analytics] loading the tag manager', error));
  }
}
