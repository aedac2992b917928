import { type LoggerTransport, QkLogLevel } from '@qk/libraries';

/** What the session-replay service puts on the page. */
interface SessionReplay {
  log?(level: 'error', message: string): void;
}

/** Marks errors in the session's recording, without their context. */
export class FullStoryLoggerTransport implements LoggerTransport {
  log(level: QkLogLevel, message: string): void {
    if (level !== QkLogLevel.Error && level !== QkLogLevel.Fatal) return;
    (globalThis as { FS?: SessionReplay }).FS?.log?.('error', message);
  }

  setCustomAttribute(): void {
    // The recording holds messages only.
  }
}
