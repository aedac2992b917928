import { Service, computed } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { ErrorMessages } from '../form-errors';
import { injectTranslations } from '../translations';

/** The texts of the date errors, in the user's language; one that has not arrived is left out. */
@Service()
export class DateValidationService {
  private readonly texts = injectTranslations();
  private readonly messages = {
    invalid_date: toSignal(this.texts.invalidDate),
    invalid_start_date: toSignal(this.texts.invalidStartDate),
    out_of_range: toSignal(this.texts.outOfRange),
  };
  readonly defaultMessages = computed<ErrorMessages>(() =>
    Object.fromEntries(Object.entries(this.messages).flatMap(([error, text]) => (text() ? [[error, text() as string]] : []))),
  );
}
