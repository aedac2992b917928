import { inject } from '@angular/core';
import { QkLoggerService } from '@qk/libraries';
import { HostFeatureFlag, environment } from '@wv/core/config';
import { startMonitoring } from '@wv/core/data-access';
import { getPlatform } from '@wv/core/util';
import { FeatureFlagsService } from '@wv/domains/shared/data-access';

const flags = {
  web: HostFeatureFlag.EnableNewRelicForWeb,
  ios: HostFeatureFlag.EnableNewRelicForIos,
  android: HostFeatureFlag.EnableNewRelicForAndroid,
};

/** Reports faults to the monitoring service where that is switched on for the platform. Needs an injection context. */
export function startMonitoringIfWanted(): void {
  const platform = getPlatform() as keyof typeof flags;
  const isDefault: boolean = environment.featureFlags.enableNewRelicForPlatform[platform];
  if (inject(FeatureFlagsService).isEnabled(flags[platform], isDefault)()) startMonitoring(inject(QkLoggerService));
}
