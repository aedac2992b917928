import { InjectionToken, Provider, inject } from '@angular/core';
import { HostFeatureFlag, environment } from '@wv/core/config';
import { FeatureFlagsService } from '@wv/domains/shared/data-access';

export interface SidenavMatcherFlags {
  isPriceAlertsAndTradingNotificationsEnabled: boolean;
  isNotificationsCenterInboxUiUxEnabled: boolean;
}

/** What other applications add to the side panel; only the reader of the list knows their shape. */
const SIDENAV_MATCHER = new InjectionToken<readonly unknown[]>('sidenavMatcher');

export const provideSidenavMatcher = (create: (flags: SidenavMatcherFlags) => unknown): Provider => ({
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

export const injectSidenavMatchers = (): readonly unknown[] => inject(SIDENAV_MATCHER, { optional: true }) ?? [];
