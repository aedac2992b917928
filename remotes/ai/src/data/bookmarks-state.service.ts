import { type Provider, inject } from '@angular/core';
import { patchState, signalStore, withMethods } from '@ngrx/signals';
import { withLoad } from '@wv/domains/shared/data-access';
import { injectWhileSameClient } from '@wv/tokens/auth';
import { tap } from 'rxjs';
import type { Exchange } from './exchange';
import { MessageFeedbackApiService } from './message-feedback-api.service';

/** The answers that the client keeps. */
export const BookmarksStateService = signalStore(
  withLoad<readonly Exchange[]>([], () => inject(MessageFeedbackApiService).getBookmarks()),
  withMethods((store, api = inject(MessageFeedbackApiService), whileSameClient = injectWhileSameClient()) => {
    const has = (id: string): boolean => store.data().some((each) => each.id === id);
    return {
      has,
      toggle(exchange: Exchange) {
        const isKept = !has(exchange.id);
        return api.setBookmark(exchange.id, isKept).pipe(
          whileSameClient(),
          tap(() =>
            patchState(store, ({ data }) => {
              const others = data.filter(({ id }) => id !== exchange.id);
              return { data: isKept ? [...others, exchange] : others };
            }),
          ),
        );
      },
    };
  }),
);

export const provideBookmarksStateService = (): Provider => BookmarksStateService;
