import { Service, inject } from '@angular/core';
import { LevelledLog, type QkLogLevel, QkLoggerService } from '@qk/libraries';
import { APP_NAME, APP_REVISION } from '@wv/core/config';
import { FileLoggerTransport } from './file-logger-transport';
import { LogLevel, injectLogLevel, qkLogLevelMap } from './log-level';

/**
 * The one way into the log. Each application provides its own, so that its entries carry its name and revision.
 * Entries below the threshold reach only the device's log file.
 */
@Service()
export class Logger extends LevelledLog {
  private readonly project = inject(APP_NAME, { optional: true });
  private readonly revision = inject(APP_REVISION, { optional: true });
  private readonly threshold = injectLogLevel();
  private readonly fanOut = inject(QkLoggerService);
  private readonly file = inject(FileLoggerTransport);

  /** A value that later entries carry, such as the profile id. */
  setCustomAttribute(name: string, value: unknown): void {
    this.fanOut.setCustomAttribute(name, value);
  }

  protected override write(level: QkLogLevel, message: string, context: unknown): void {
    const record = { ...(context ? { context } : {}), project: this.project, revision: this.revision };
    const passes = this.threshold === LogLevel.DEBUG || this.threshold <= qkLogLevelMap[level];
    if (passes) this.fanOut[level](message, record);
    else if (this.file.isKept) {
      const text = String(this.fanOut.cloneAndSanitize(message));
      this.file.log(level, text, this.fanOut.cloneAndSanitize(record));
    }
  }
}
