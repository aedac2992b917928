import { Component, DestroyRef, ElementRef, inject, output } from '@angular/core';

/** In ms: the first prices come first. */
const TIME_FOR_PRICES = 2000;

/** Lies behind the last half screen of a page, and says when that comes into sight. */
@Component({
  selector: 'app-near-end',
  template: '',
  styles: `
    :host {
      position: absolute;
      inset: auto 0 0;
      block-size: 50dvh;
      visibility: hidden;
    }
  `,
})
export class NearEndComponent {
  readonly reached = output();

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const sight = new IntersectionObserver((reports) => {
      if (reports.some(({ isIntersecting }) => isIntersecting)) this.reached.emit();
    });
    const wait = setTimeout(() => sight.observe(host), TIME_FOR_PRICES);
    inject(DestroyRef).onDestroy(() => {
      clearTimeout(wait);
      sight.disconnect();
    });
  }
}
