import { inject } from '@angular/core';
import { signalStore } from '@ngrx/signals';
import { withLoad } from '@wv/domains/shared/data-access';
import { AskAQuestionApiService, type Suggestion } from './ask-a-question-api.service';

/** Questions to begin with. */
export const SuggestionsStore = signalStore(
  withLoad<readonly Suggestion[]>([], () => inject(AskAQuestionApiService).getSuggestions()),
);
