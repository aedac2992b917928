import { Directive, ElementRef, Service, booleanAttribute, inject, input } from '@angular/core';

/** While Enter is held, browsers click the button again and again, and the click itself doesn't show it. */
@Service()
class KeyRepeat {
  isUnderWay = false;

  constructor() {
    for (const type of ['keydown', 'keyup'] as const)
      addEventListener(type, ({ repeat }) => (this.isUnderWay = repeat), { capture: true });
  }
}

/**
 * One press is one click: a key that is held clicks once, and while `loading` nothing gets through. Every `wvIonButton` has it;
 * other buttons that send an order or move money take it by name.
 */
@Directive({
  selector: 'button[wvIonOnePress]',
  host: { '[attr.aria-busy]': 'loading() || null', '[attr.aria-disabled]': 'loading() || null' },
})
export class OnePressDirective {
  readonly loading = input(false, { transform: booleanAttribute });

  constructor() {
    const keyRepeat = inject(KeyRepeat);
    // In the capture phase, the button gets a click before the page does.
    inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.addEventListener(
      'click',
      (event) => {
        // Only clicks of a pointer are counted.
        if (!this.loading() && !(keyRepeat.isUnderWay && event.detail === 0)) return;
        event.preventDefault();
        event.stopImmediatePropagation();
      },
      { capture: true },
    );
  }
}
