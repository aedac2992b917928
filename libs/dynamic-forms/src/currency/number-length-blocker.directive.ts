import { Directive, input } from '@angular/core';
import { SEPARATOR, addInputTransform } from './input-transforms';

/** Limits the digits before the decimal separator. */
@Directive({ selector: '[wvNumberLengthBlockerHandler]' })
export class NumberLengthBlockerDirective {
  readonly most = input.required<number>({ alias: 'wvNumberLengthBlockerHandler' });

  constructor() {
    addInputTransform((text) => (text.split(SEPARATOR)[0].length > this.most() ? text.slice(0, this.most()) : text));
  }
}
