import { inject } from '@angular/core';
import { NewsFacade, type NewsItem, type NewsListRequest } from '@members-area/data-access-market-intelligence';
import { patchState, signalMethod, signalStore, withFeature, withMethods, withState } from '@ngrx/signals';
import { withPages } from '@wv/domains/shared/data-access';
import { map } from 'rxjs';

type Choice = Omit<NewsListRequest, 'pageNumber'>;

/** The news of one kind, page after page. */
export const NewsPages = signalStore(
  withState({ choice: { isReutersNews: true } as Choice }),
  withMethods((store) => ({
    /** Counts from the next request on. */
    choose: signalMethod<Choice>((choice) => patchState(store, { choice })),
  })),
  withFeature(({ choice }) =>
    withPages<NewsItem>(
      ({ number: pageNumber }) =>
        inject(NewsFacade)
          .getNewsList({ ...choice(), pageNumber })
          .pipe(map(({ list: items, totalEntities: total }) => ({ items, total }))),
      ({ id }) => id,
    ),
  ),
);
