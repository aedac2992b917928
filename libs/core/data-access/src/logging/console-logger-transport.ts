import { type LoggerTransport, QkLogLevel } from '@qk/libraries';
import { rebuildError } from './log-record';

export class ConsoleLoggerTransport implements LoggerTransport {
  log(level: QkLogLevel, message: string, record: unknown): void {
    if (level !== QkLogLevel.Error && level !== QkLogLevel.Fatal) {
      console[level](message, record);
      return;
    }
    const error = rebuildError(record);
    console.error(`${level === QkLogLevel.Fatal ? '[FATAL] ' : ''}${message}`, ...(error ? [error] : []), record);
  }

  setCustomAttribute(): void {
    // The console shows each entry as it is.
  }
}
