import { InjectionToken, type Provider, inject } from '@angular/core';
import { type Observable, of } from 'rxjs';

/** Replaceable, see `provideUIComponentsTranslations`. */
export const defaultTranslations = {
  reset: of('Reset'),
  selectDateAction: of('Select Dates'),
  selectDateHeader: of('Select Dates'),
  close: of('Close'),
  copied: of('Copied'),
  search: of('Search'),
  apply: of('Apply'),
  noResultsFound: of('No Results Found'),
  invalidDate: of('Invalid date'),
  invalidStartDate: of('The start date must be before the end date'),
  outOfRange: of('Date is out of allowed range'),
  required: of('This field is required'),
  showPassword: of('Show password'),
  clear: of('Clear'),
  notAnAmount: of('Only digits and a decimal point'),
  maybeThousands: of('Write thousands without a point or comma, as in 1500'),
  tooManyDecimals: of('Too many decimals'),
};

/** The controls' own texts. Each is a stream, so that it can follow the user's language. */
export type UIComponentsTranslations = Record<keyof typeof defaultTranslations, Observable<string>>;

export const UI_COMPONENTS_TRANSLATIONS_TOKEN = new InjectionToken<Partial<UIComponentsTranslations>>('translations', {
  factory: () => defaultTranslations,
});

/** Replaces some or all of the texts for everything below. The factory may inject, for instance a translation service. */
export function provideUIComponentsTranslations(factory: () => Partial<UIComponentsTranslations>): Provider {
  return { provide: UI_COMPONENTS_TRANSLATIONS_TOKEN, useFactory: factory };
}

export function injectTranslations(): UIComponentsTranslations {
  return { ...defaultTranslations, ...inject(UI_COMPONENTS_TRANSLATIONS_TOKEN) };
}
