import { Directive, output } from '@angular/core';
import { AutocompleteOverlayService, type Suggestion } from '@wv/design-system/autocomplete';
import { type Observable, of } from 'rxjs';
import { InputAutocompleteDirective } from './input-autocomplete';

/** Of the large public mailbox providers. */
const ENDINGS = ['@gmail.com', '@outlook.com', '@yahoo.com', '@hotmail.com', '@icloud.com'];

/** Whole addresses for one whose ending has been begun. */
export function completeEmail(value: string): Suggestion[] {
  const at = value.indexOf('@');
  const typed = value.slice(at);
  if (at < 1 || ENDINGS.includes(typed)) return [];
  return ENDINGS.filter((ending) => ending.startsWith(typed)).map((ending) => ({
    key: 'email',
    value: value.slice(0, at) + ending,
  }));
}

/** Completes the e-mail address of a form, and leads on to the password. */
@Directive({
  selector: 'form[wvEmailAutocomplete], wv-dynamic-form[wvEmailAutocomplete]',
  providers: [AutocompleteOverlayService],
})
export class EmailAutocompleteDirective extends InputAutocompleteDirective {
  readonly emailCompleted = output();
  protected readonly field = 'email';

  protected suggest(value: string): Observable<readonly Suggestion[]> {
    return of(completeEmail(value));
  }

  protected choose({ value }: Suggestion): void {
    this.answer(this.field, value);
    this.host.querySelector<HTMLElement>('input[type=password]')?.focus();
    this.emailCompleted.emit();
  }
}
