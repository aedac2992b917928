import type { Routes } from '@angular/router';
import { createNewsTextsFetcher, provideNewsArticles } from '@members-area/feature-market-intelligence';
import { NewsTranslationsService, provideNewsTranslationsFetcher } from '@members-area/util-market-intelligence';
import { BrandFeature } from '@wv/domains/shared/config';
import { brandHas } from '@wv/domains/shared/data-access';
import { provideFeature } from '@wv/start-up';
import { environment } from './environment';
import { NewsPage } from './news/news.page';
import { ResearchPage } from './research.page';

const NEWS = 'markets/allNews';

export const routes: Routes = [
  {
    path: '',
    component: ResearchPage,
    providers: [
      provideFeature(environment.applicationName, VERSIONS),
      provideNewsTranslationsFetcher(createNewsTextsFetcher),
      NewsTranslationsService,
      provideNewsArticles(),
    ],
    children: [
      { path: NEWS, component: NewsPage, data: { isReutersNews: true } },
      { path: 'analysis', component: NewsPage, data: { isReutersNews: false }, canMatch: [brandHas(BrandFeature.Analysis)] },
      { path: '**', redirectTo: NEWS },
    ],
  },
];
