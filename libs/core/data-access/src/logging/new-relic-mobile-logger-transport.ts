import { type LoggerTransport, QkLogLevel } from '@qk/libraries';
import { getNativePlugin } from '@wv/core/util';
import { describeRecord, harmless, harmlessError } from './harmless';
import { ignoreFailure, rebuildError } from './log-record';
import type { MonitoringPlugin } from './monitoring-plugin';

const LEVELS: Record<QkLogLevel, string> = { log: 'VERBOSE', info: 'INFO', warn: 'WARN', error: 'ERROR', fatal: 'ERROR' };

export class NewRelicMobileLoggerTransport implements LoggerTransport {
  private webViewVersion?: string;

  constructor(private readonly plugin: MonitoringPlugin) {
    getNativePlugin<{ getInfo(): Promise<{ webViewVersion: string }> }>('Device')
      ?.getInfo()
      .then(({ webViewVersion }) => (this.webViewVersion = webViewVersion), ignoreFailure);
  }

  log(level: QkLogLevel, message: string, record: unknown): void {
    const attributes = {
      level: LEVELS[level],
      userAgent: navigator.userAgent,
      webViewVersion: this.webViewVersion,
      ...describeRecord(record),
    };
    if (level !== QkLogLevel.Error && level !== QkLogLevel.Fatal) {
      this.plugin.logAll({ error: String(harmless(message)), attributes }).catch(ignoreFailure);
      return;
    }
    const logged = rebuildError(record);
    const error = harmlessError(logged ?? new Error(message));
    this.plugin
      .recordError({
        name: error.name,
        message: error.message,
        stack: error.stack ?? '',
        isFatal: level === QkLogLevel.Fatal,
        attributes: logged ? { ...attributes, devMessage: harmless(message) } : attributes,
      })
      .catch(ignoreFailure);
  }

  setCustomAttribute(name: string, value: unknown): void {
    this.plugin.setAttribute({ name, value: String(value) }).catch(ignoreFailure);
  }
}
