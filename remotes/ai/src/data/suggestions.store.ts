import { inject } from '@angular/core';
import { signalStore } from '@ngrx/signals';
import { withLoad } from '@wv/domains/shared/data-access';
import { map } from 'rxjs';
import { AskAQuestionApiService, type Suggestion } from './ask-a-question-api.service';

/** Questions to begin with. */
export const SuggestionsStore = signalStore(
  withLoad({ suggestions: [] as readonly Suggestion[] }, () =>
    inject(AskAQuestionApiService)
      .getSuggestions()
      .pipe(map((suggestions) => ({ suggestions }))),
  ),
);
