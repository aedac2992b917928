import { inject } from '@angular/core';
import { signalStore } from '@ngrx/signals';
import { withLoad } from '@wv/domains/shared/data-access';
import { map } from 'rxjs';
import { type Allowance, AskAQuestionApiService } from './ask-a-question-api.service';

/** How many questions the client has left today. */
export const AllowanceStore = signalStore(
  withLoad({ allowance: undefined as Allowance | undefined }, () =>
    inject(AskAQuestionApiService)
      .getAllowance()
      .pipe(map((allowance) => ({ allowance }))),
  ),
);
