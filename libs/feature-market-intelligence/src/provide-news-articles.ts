import type { Provider } from '@angular/core';
import { provideModals } from '@wv/design-system/modal-controller';
import { DialogService } from '@wv/design-system/dialog';
import { NewsLinksService } from './modals/news-links.service';
import { NewsModalService } from './modals/news-modal.service';
import { NewsSummaryService } from './modals/news-summary.service';

/** What a feature application needs to open news articles in it. Its dialogs then find the application's own services. */
export const provideNewsArticles = (): Provider[] => [
  provideModals(),
  DialogService,
  NewsModalService,
  NewsSummaryService,
  NewsLinksService,
];
