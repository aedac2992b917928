import { type LoggerTransport, QkLogLevel } from '@qk/libraries';
import { describeRecord, harmless, harmlessError } from './harmless';
import { rebuildError } from './log-record';

/** What the browser monitoring agent puts on the page. */
interface MonitoringAgent {
  noticeError(error: Error, attributes?: Record<string, unknown>): void;
  setUserId(id: string | null): void;
  setApplicationVersion(version: string | null): void;
}

const agent = () => (globalThis as { newrelic?: MonitoringAgent }).newrelic;

/** Reports to the browser monitoring agent, if the page has it. */
export class NewRelicLoggerTransport implements LoggerTransport {
  log(level: QkLogLevel, message: string, record: unknown): void {
    const error = harmlessError(rebuildError(record) ?? new Error(message));
    if (level === QkLogLevel.Fatal) error.message = `[FATAL] ${error.message}`;
    agent()?.noticeError(error, { level, ...describeRecord(record), devMessage: harmless(message) });
  }

  setCustomAttribute(): void {
    // The agent takes attributes with each error.
  }

  setUserId(id: string | null): void {
    agent()?.setUserId(id);
  }

  setApplicationVersion(version: string | null): void {
    agent()?.setApplicationVersion(version);
  }
}
