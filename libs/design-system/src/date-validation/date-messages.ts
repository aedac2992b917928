import { Signal, computed } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ErrorMessages } from '../form-errors';
import { injectTranslations } from '../translations';

/** The texts of the date errors, in the user's language; a text that has not arrived is left out. */
export function injectDateMessages(): Signal<ErrorMessages> {
  const texts = injectTranslations();
  const messages = {
    invalid_date: toSignal(texts.invalidDate),
    invalid_start_date: toSignal(texts.invalidStartDate),
    out_of_range: toSignal(texts.outOfRange),
  };
  return computed(() =>
    Object.fromEntries(Object.entries(messages).flatMap(([error, text]) => (text() ? [[error, text() as string]] : []))),
  );
}
