import { type Provider, inject } from '@angular/core';
import { patchState, signalStore, withMethods } from '@ngrx/signals';
import { withLoad } from '@wv/domains/shared/data-access';
import { injectWhileSameClient } from '@wv/tokens/auth';
import { map, tap } from 'rxjs';
import type { Exchange } from './exchange';
import { MessageFeedbackApiService } from './message-feedback-api.service';

/** The answers that the client keeps. */
export const BookmarksStateService = signalStore(
  withLoad({ bookmarks: [] as readonly Exchange[] }, () =>
    inject(MessageFeedbackApiService)
      .getBookmarks()
      .pipe(map((bookmarks) => ({ bookmarks }))),
  ),
  withMethods((store, api = inject(MessageFeedbackApiService), whileSameClient = injectWhileSameClient()) => {
    const has = (id: string): boolean => store.bookmarks().some((each) => each.id === id);
    return {
      has,
      toggle(exchange: Exchange) {
        const isKept = !has(exchange.id);
        return api.setBookmark(exchange.id, isKept).pipe(
          whileSameClient(),
          tap(() =>
            patchState(store, ({ bookmarks }) => {
              const others = bookmarks.filter(({ id }) => id !== exchange.id);
              return { bookmarks: isKept ? [...others, exchange] : others };
            }),
          ),
        );
      },
    };
  }),
);

export const provideBookmarksStateService = (): Provider => BookmarksStateService;
