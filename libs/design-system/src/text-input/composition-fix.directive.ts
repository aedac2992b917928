import { Directive, inject } from '@angular/core';
import { getPlatform } from '@wv/core/util';
import { InputComponent } from './text-input';

/** Lets the form see what an input method is still composing. In the iOS shell the keyboard composes nothing. */
@Directive({ selector: 'wv-ion-input[wvIonCompositionFix]' })
export class WvIonCompositionFixDirective {
  constructor() {
    inject(InputComponent).reportsComposition = getPlatform() !== 'ios';
  }
}
