import { InjectionToken, inject } from '@angular/core';
import type { QkLogLevel } from '@qk/libraries';

export const LogLevel = { DEBUG: 1, INFO: 2, WARN: 3, ERROR: 4, FATAL: 5 } as const;
export type LogLevel = (typeof LogLevel)[keyof typeof LogLevel];

export const qkLogLevelMap: Record<QkLogLevel, LogLevel> = {
  log: LogLevel.DEBUG,
  info: LogLevel.INFO,
  warn: LogLevel.WARN,
  error: LogLevel.ERROR,
  fatal: LogLevel.FATAL,
};

/** Entries below it reach only the device's log file. */
export const logLevelToken = new InjectionToken<LogLevel>('log level', { factory: () => LogLevel.DEBUG });

export const injectLogLevel = (): LogLevel => inject(logLevelToken);
