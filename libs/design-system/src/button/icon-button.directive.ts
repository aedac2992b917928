import { Directive, inject } from '@angular/core';
import { ButtonComponent } from './button';

/** A button that is only its icon: without a fill, unless the page binds another hierarchy. */
@Directive({ selector: '[wvIonIconButton]' })
export class IconButtonDirective {
  constructor() {
    inject(ButtonComponent).buttonHierarchy.set('transparentBg');
  }
}
