import { Service, inject } from '@angular/core';
import { HostFeatureFlag, environment } from '@wv/core/config';
import { FeatureFlagsService } from '@wv/domains/shared/data-access';

const defaults = environment.featureFlags;

/** What a client's inbox offers. It has grown over the years, and the flags say how far it has come for them. */
@Service()
export class InboxFeatures {
  private readonly flags = inject(FeatureFlagsService);

  /** Without it, the broker's own messages are all there is. */
  readonly hasTrading = this.flags.isEnabled(
    HostFeatureFlag.EnablePriceAlertsAndTradingNotifications,
    defaults.enablePriceAlertsAndTradingNotifications,
  );
  /** Clients pin what they want to keep in sight. */
  readonly hasPins = this.flags.isEnabled(
    HostFeatureFlag.EnableNotificationsCenterInboxUiUx,
    defaults.enableNotificationsCenterInboxUiUx,
  );
  readonly hasPromotions = this.flags.isEnabled(HostFeatureFlag.EnableInboxNotifications, defaults.enableInboxNotifications);
  /** By category, type and channel. */
  readonly hasPreferences = this.flags.isEnabled(HostFeatureFlag.EnableAdvancedSettings, defaults.enableAdvancedSettings);
}
