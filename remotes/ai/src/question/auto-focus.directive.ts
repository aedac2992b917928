import { Directive, ElementRef, afterNextRender, booleanAttribute, inject, input } from '@angular/core';

/** Puts the client into the question's field as soon as it is there. */
@Directive({ selector: '[aiAutoFocus]' })
export class AutoFocusDirective {
  readonly aiAutoFocus = input(false, { transform: booleanAttribute });

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterNextRender(() => {
      if (this.aiAutoFocus()) host.focus();
    });
  }
}
