import { type EnvironmentProviders, inject, makeEnvironmentProviders, provideEnvironmentInitializer } from '@angular/core';
import { Logger } from '@wv/core/data-access';
import { EnsurerService, StylesheetInjector } from '@wv/social-trading/core/shell';
import { startLater } from './events-from-the-start';

/** For the outermost route of an application that carries this library: its style sheet, and what answers its events. */
export const provideSocialTrading = (): EnvironmentProviders =>
  makeEnvironmentProviders([
    StylesheetInjector,
    provideEnvironmentInitializer(() => {
      const logger = inject(Logger);
      if (!inject(EnsurerService).ensureSingleton('social-trading')) return;
      inject(StylesheetInjector).addLibraryStylesheet();
      startLater(async () => (await import('./classes')).effectsClasses).catch((error) =>
        logger.error('[SOCIAL TRADING] starting', error),
      );
    }),
  ]);
