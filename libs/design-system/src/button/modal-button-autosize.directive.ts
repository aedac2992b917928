import { Directive, effect, inject } from '@angular/core';
import { BreakpointsService } from '../breakpoints';
import { ButtonComponent } from './button';

/** A dialog's button: large under the thumb, regular on desktop web. */
@Directive({ selector: 'button[wvIonButton][autosize]' })
export class ModalButtonAutosizeDirective {
  constructor() {
    const button = inject(ButtonComponent);
    const { isDesktopWeb } = inject(BreakpointsService);
    effect(() => button.size.set(isDesktopWeb() ? '40' : '56'));
  }
}
