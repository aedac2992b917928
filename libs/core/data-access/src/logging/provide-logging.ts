import { HttpBackend } from '@angular/common/http';
import { type EnvironmentProviders, inject, makeEnvironmentProviders, provideEnvironmentInitializer } from '@angular/core';
import { IS_LOG_SANITIZATION_ENABLED, QkLoggerService } from '@qk/libraries';
import { environment } from '@wv/core/config';
import { ConsoleLoggerTransport } from './console-logger-transport';
import { FileLoggerTransport } from './file-logger-transport';
import { FullStoryLoggerTransport } from './full-story-logger-transport';
import { HttpLoggerTransport } from './http-logger-transport';
import { LogLevel, logLevelToken } from './log-level';

const LEVELS = { debug: LogLevel.DEBUG, info: LogLevel.INFO, warn: LogLevel.WARN, error: LogLevel.ERROR, fatal: LogLevel.FATAL };

/** The log of the page, as the environment asks for it. */
export const provideLogging = (): EnvironmentProviders =>
  makeEnvironmentProviders([
    { provide: logLevelToken, useValue: LEVELS[environment.logLevel] },
    { provide: IS_LOG_SANITIZATION_ENABLED, useValue: !environment.disableSanitizeLogData },
    provideEnvironmentInitializer(() => {
      const logger = inject(QkLoggerService);
      if (environment.enableConsoleLogging) logger.addTransport(new ConsoleLoggerTransport());
      if (environment.enableHttpLogging) logger.addTransport(new HttpLoggerTransport(inject(HttpBackend), environment.logsUrl));
      if (environment.enableFullStoryLogging) logger.addTransport(new FullStoryLoggerTransport());
      const file = inject(FileLoggerTransport);
      if (!file.isKept || !environment.enableFileLogging) return;
      logger.addTransport(file);
      file.init();
    }),
  ]);
