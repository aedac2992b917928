import { Directive, input } from '@angular/core';
import { SEPARATOR, addInputTransform } from './input-transforms';

/** Makes the decimal marker of whatever separator was typed. */
@Directive({ selector: '[wvLocaleDecimalConverterHandler]' })
export class LocaleDecimalConverterDirective {
  readonly decimals = input.required<number>({ alias: 'wvLocaleDecimalConverterHandlerDecimals' });
  readonly marker = input.required<string>({ alias: 'wvLocaleDecimalConverterHandlerDecimalMarker' });

  constructor() {
    addInputTransform((text) => {
      if (this.decimals() === 0) return text.split(SEPARATOR)[0];
      const marked = text.replace(SEPARATOR, this.marker());
      return marked === this.marker() ? `0${marked}` : marked;
    });
  }
}
