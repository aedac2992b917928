// Offered to applications that are built elsewhere; no page here needs it. Here the side panel tells which page it shows, by
// `SidebarService.page$`, and the cookies and headers stand in the tables that read them.
import { type DestroyRef, type EnvironmentProviders, Service, inject, provideEnvironmentInitializer } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { settings } from '@wv/core/config';
import type { Observable } from 'rxjs';
import { AppsflyerService } from './attribution/appsflyer.service';
import { SoliticsService } from './marketing/solitics.service';

interface PageStack {
  readonly ionNavDidChange: Observable<unknown>;
  getActive(): Promise<{ element?: HTMLElement } | undefined>;
}

/** Reports each page that a stack of the side panel shows. */
@Service()
export class SidebarPageTrackingService {
  private readonly marketing = inject(SoliticsService);

  registerSidebarIonNav(stack: PageStack, owner: DestroyRef): void {
    stack.ionNavDidChange.pipe(takeUntilDestroyed(owner)).subscribe(async () => {
      const page = await stack.getActive();
      if (page) this.marketing.sidebarPageEnter(page.element);
    });
  }
}

/** Starts the attribution service with the application. */
export const appsflyerInitializer = (): EnvironmentProviders =>
  provideEnvironmentInitializer(() => inject(AppsflyerService).init());

/** An unreadable text is an empty record. */
export function safeJsonParse(text?: string | null): unknown {
  try {
    return JSON.parse(text || '{}');
  } catch {
    return {};
  }
}

export const AttributionCookieNames = {
  AffId: 'affid',
  AffIdTs: 'affidts',
  ClickId: 'clickid',
  ClickIdTS: 'clickidts',
  RafId: 'rafid',
  RafIdTS: 'rafidts',
  GId: 'gid',
  GIdTs: 'gidts',
  GClickId: 'gclid',
  GClientId: '_ga',
  GSessionId: `_ga_${settings.firebaseMeasurementId}`,
  FbClickId: 'fbclid',
  FbClickIdTs: 'fbclid_ts',
  FbPixel: '_fbp',
  CtoPld: 'cto_pld',
  TwClid: 'twclid',
  FbClidCreationTS: 'fbclid_cookie_creation_timestamp',
  GoogleAnalyitcsClientId: 'ga_client_id',
  GoogleAnalyticsSessionId: 'ga_session_id',
  TtClid: 'ttclid',
  AdsterraClickId: 'adsterra_click_id',
} as const;

export const AttributionHeaderNames = {
  VzAffId: 'vz-aff-id',
  VzAffIdTS: 'vz-aff-id-timestamp',
  VzGoogleId: 'vz-google-id',
  VzGoogleIdTS: 'vz-google-id-timestamp',
  VzClickId: 'vz-click-id',
  VzClickIdTS: 'vz-click-id-timestamp',
  VzRafId: 'vz-raf-id',
  VzRafIdTS: 'vz-raf-id-timestamp',
  VzGaClickId: 'vz-ga-click-id',
  VzGaClientId: 'vz-ga-client-id',
  VzFbClickId: 'vz-fb-click-id',
  VzFbClickIdTS: 'vz-fb-click-id-timestamp',
  VzFbPixel: 'vz-fb-pixel',
  VzCtoPld: 'vz-cto-pld',
  VzTwClickId: 'vz-tw-click-id',
  FbClidCreationTS: 'fbclid_cookie_creation_timestamp',
  Fbp: 'fbp',
  GClientId: 'ga_client_id',
  VzMarketingCompain: 'vz-marketing-campaign',
} as const;

export const ConversionDataKeys = {
  AffId: 'affId',
  AffIdTs: 'affIdTs',
  ClickId: 'clickId',
  ClickIdTs: 'clickIdTs',
  GId: 'gId',
  GIdTs: 'gIdTs',
  RafId: 'rafId',
  RafIdTs: 'rafIdTs',
  CampaignId: 'campaignId',
  RefererUrl: 'refererUrl',
  AffDebug: 'aff_debug',
} as const;

export const VzConversionDataHeaders = {
  AffId: 'vz-aff-id',
  AffIdTs: 'vz-aff-id-timestamp',
  ClickId: 'vz-click-id',
  ClickIdTs: 'vz-click-id-timestamp',
  GId: 'vz-google-id',
  GIdTs: 'vz-google-id-timestamp',
  RafId: 'vz-raf-id',
  RafIdTs: 'vz-raf-id-timestamp',
  CampaignId: 'vz-campaign-id',
  Referer: 'Referer',
  VzRefererUrl: 'vz-referer-url',
  AffDebug: 'vz-aff-debug',
} as const;
