import type { QkLoggerService } from '@qk/libraries';
import { settings } from '@wv/core/config';
import { getPlatform, loadScript } from '@wv/core/util';
import { getMonitoringPlugin } from './monitoring-plugin';
import { NewRelicLoggerTransport } from './new-relic-logger-transport';
import { NewRelicMobileLoggerTransport } from './new-relic-mobile-logger-transport';

/** Reports to the monitoring service of the platform. Called once its remote flag is known to allow it. */
export function startMonitoring(logger: QkLoggerService): void {
  const plugin = getMonitoringPlugin();
  if (plugin) logger.addTransport(new NewRelicMobileLoggerTransport(plugin));
  else if (getPlatform() === 'web') {
    logger.addTransport(new NewRelicLoggerTransport());
    if (settings.monitoringScript)
      loadScript(settings.monitoringScript).catch((error) => logger.warn('[CORE] loading the monitoring agent', error));
  }
}
