import type { Provider } from '@angular/core';
import { ModalController } from '@ionic/angular/modal-controller';
import { DEV_SERVER_ORIGIN_TOKEN } from '@wv/core/config';
import { provideFeature } from '@wv/start-up';
import { environment } from './environment';
import { AiTranslationsService, provideAiTranslationsFetcher } from './texts/ai-translations.service';
import { createTextsLoader } from './texts/texts-loader';
import { versions } from './versions';

/** What this application has of its own, also on the shell's page. */
export const providers: Provider[] = [
  provideFeature(environment.applicationName, versions),
  { provide: DEV_SERVER_ORIGIN_TOKEN, useValue: 'http://localhost:4203' },
  provideAiTranslationsFetcher(createTextsLoader),
  AiTranslationsService,
  ModalController,
];
