import { type EnvironmentProviders, inject, makeEnvironmentProviders, provideEnvironmentInitializer } from '@angular/core';
import { EnsurerService, StylesheetInjector } from '@wv/social-trading/core/shell';
import { ApiGatewayEffects } from './api-gateway.effects';
import { FeatureFlagEffects } from './feature-flag.effects';
import { UserEffects } from './user.effects';

/** For the outermost route of an application that carries this library: its style sheet, and what answers its events. */
export const provideSocialTrading = (): EnvironmentProviders =>
  makeEnvironmentProviders([
    StylesheetInjector,
    provideEnvironmentInitializer(() => {
      if (inject(EnsurerService).ensureSingleton('st-utilities')) inject(StylesheetInjector).addLibraryStylesheet();
      inject(UserEffects);
      inject(FeatureFlagEffects);
      inject(ApiGatewayEffects);
    }),
  ]);
