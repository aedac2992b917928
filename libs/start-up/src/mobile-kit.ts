import { type EnvironmentProviders, makeEnvironmentProviders, provideAppInitializer } from '@angular/core';
// These two have no entry point of their own, and nothing else comes along with them.
// eslint-disable-next-line no-restricted-imports
import { AngularDelegate, ConfigToken } from '@ionic/angular/common';
import { type IonicConfig, initialize } from '@ionic/core/components';

/** The mobile kit without its dialogs and panels, which take up half of it: `Modals` brings them when a page first opens one. */
export const provideMobileKit = (config: IonicConfig & { useSetInputAPI: boolean }): EnvironmentProviders =>
  makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    provideAppInitializer(() => {
      document.documentElement.classList.add('ion-ce'); // else its styles hide what it has not drawn itself
      initialize(config);
    }),
    AngularDelegate,
  ]);
