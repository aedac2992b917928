import type { Provider } from '@angular/core';
import { provideTranslocoScope } from '@jsverse/transloco';
import { APP_NAME, APP_REVISION } from '@wv/core/config';
import type { Versions } from '@wv/core/containers';
import { Logger } from '@wv/core/data-access';

/**
 * What a feature application has of its own on a page that it shares: its texts, and a log whose entries carry its name.
 * It belongs to the application's outermost route.
 */
export const provideFeature = (name: string, { revision }: Versions): Provider[] => [
  { provide: APP_NAME, useValue: name },
  { provide: APP_REVISION, useValue: revision },
  Logger,
  provideTranslocoScope(name),
];
