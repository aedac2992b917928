import { InjectionToken, type Provider, inject } from '@angular/core';
import { HostFeatureFlag, environment } from '@wv/core/config';
import { FeatureFlagsService } from '@wv/domains/shared/data-access';
import type { PanelPagesLoader } from './panel-pages';

export interface SidenavMatcherFlags {
  isPriceAlertsAndTradingNotificationsEnabled: boolean;
  isNotificationsCenterInboxUiUxEnabled: boolean;
}

const SIDENAV_MATCHER = new InjectionToken<readonly PanelPagesLoader[]>('sidenavMatcher');

/** Adds pages to the side panel; the flags say which of them a client gets. */
export const provideSidenavMatcher = (create: (flags: SidenavMatcherFlags) => PanelPagesLoader): Provider => ({
  provide: SIDENAV_MATCHER,
  multi: true,
  useFactory: () => {
    const flags = inject(FeatureFlagsService);
    const { enablePriceAlertsAndTradingNotifications, enableNotificationsCenterInboxUiUx } = environment.featureFlags;
    return create({
      isPriceAlertsAndTradingNotificationsEnabled: flags.isEnabled(
        HostFeatureFlag.EnablePriceAlertsAndTradingNotifications,
        enablePriceAlertsAndTradingNotifications,
      )(),
      isNotificationsCenterInboxUiUxEnabled: flags.isEnabled(
        HostFeatureFlag.EnableNotificationsCenterInboxUiUx,
        enableNotificationsCenterInboxUiUx,
      )(),
    });
  },
});

export const injectSidenavMatchers = (): readonly PanelPagesLoader[] => inject(SIDENAV_MATCHER, { optional: true }) ?? [];
