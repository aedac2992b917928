import { Directive, output } from '@angular/core';

/** Hands the links inside inserted markup to the screen, which decides where they lead. */
@Directive({
  selector: '[wvInterceptAnchor]',
  host: { '(click)': 'intercept($event)', '(keydown.enter)': 'intercept($event)', '(keydown.space)': 'intercept($event)' },
})
export class InterceptAnchorDirective {
  /** The address as written in the markup. */
  readonly wvInterceptAnchor = output<string | undefined>();

  protected intercept(event: Event): void {
    const link = event.target instanceof Element && event.target.closest('a');
    if (!link) return;
    event.preventDefault();
    this.wvInterceptAnchor.emit(link.getAttribute('href') ?? undefined);
  }
}
