import { Directive, HostAttributeToken, inject } from '@angular/core';
import { ButtonComponent } from './button';

/** A button that is only its icon: without a fill, unless the page gives it another hierarchy. */
@Directive({ selector: '[wvIonIconButton]' })
export class IconButtonDirective {
  constructor() {
    const chosen = inject(new HostAttributeToken('buttonHierarchy'), { optional: true });
    if (!chosen) inject(ButtonComponent).buttonHierarchy.set('transparentBg');
  }
}
