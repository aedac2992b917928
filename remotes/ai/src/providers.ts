import type { Provider } from '@angular/core';
import { provideNewsArticles } from '@members-area/feature-market-intelligence';
import { NewsTranslationsService, provideNewsTranslationsFetcher } from '@members-area/util-market-intelligence';
import { DEV_SERVER_ORIGIN_TOKEN } from '@wv/core/config';
import { provideFeature } from '@wv/start-up';
import { AskAQuestionApiService } from './data/ask-a-question-api.service';
import { provideBookmarksStateService } from './data/bookmarks-state.service';
import { provideChatsStateService } from './data/chats-state.service';
import { provideFeatureFlagsService } from './data/feature-flags';
import { MessageFeedbackApiService } from './data/message-feedback-api.service';
import { environment } from './environment';
import { createMarkdownOptions, provideMarkdown } from './markdown/markdown-options';
import { AiTranslationsService, provideAiTranslationsFetcher } from './texts/ai-translations.service';
import { createTextsLoader } from './texts/texts-loader';

/** This application's own services, which it also has on the shell's page. */
export const providers: Provider[] = [
  provideFeature(environment.applicationName, VERSIONS),
  { provide: DEV_SERVER_ORIGIN_TOKEN, useValue: 'http://localhost:4203' },
  provideBookmarksStateService(),
  provideChatsStateService(),
  provideMarkdown(createMarkdownOptions),
  provideFeatureFlagsService(environment.featureFlags),
  provideAiTranslationsFetcher(createTextsLoader),
  AiTranslationsService,
  AskAQuestionApiService,
  MessageFeedbackApiService,
  provideNewsTranslationsFetcher(createTextsLoader),
  NewsTranslationsService,
  provideNewsArticles(),
];
