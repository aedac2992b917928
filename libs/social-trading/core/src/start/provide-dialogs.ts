import { type EnvironmentProviders, inject, provideEnvironmentInitializer } from '@angular/core';
import { KnownDialogs, type StDialogs } from '@wv/social-trading/core/shell';

/** For the routes of a feature, which names the dialogs that it brings. */
export const provideDialogs = (dialogs: StDialogs): EnvironmentProviders =>
  provideEnvironmentInitializer(() => inject(KnownDialogs).add(dialogs));
