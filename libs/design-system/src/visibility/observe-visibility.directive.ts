import { Directive, ElementRef, effect, inject, input, output } from '@angular/core';

/** The whole element, give or take what a zoomed page rounds off. */
const WHOLE = 0.99;

/** Says when its host comes into view, and when it goes out of it again. */
@Directive({ selector: '[wvIonObserveVisibility]' })
export class ObserveVisibilityDirective {
  /** By default the whole element has to be inside the viewport. */
  readonly wvIonObserveVisibility = input(
    {},
    {
      transform: (options: IntersectionObserverInit | ''): IntersectionObserverInit => ({ threshold: WHOLE, ...(options || {}) }),
    },
  );
  readonly isVisible = output<HTMLElement>();
  readonly hasGotHidden = output<HTMLElement>();
  readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private hasBeenVisible = false;

  constructor() {
    effect((onCleanup) => {
      const observer = new IntersectionObserver(
        (reports) => reports.forEach((report) => this.report(report.isIntersecting)),
        this.wvIonObserveVisibility(),
      );
      observer.observe(this.host);
      onCleanup(() => observer.disconnect());
    });
  }

  private report(isVisible: boolean): void {
    if (isVisible) this.isVisible.emit(this.host);
    else if (this.hasBeenVisible) this.hasGotHidden.emit(this.host);
    this.hasBeenVisible = isVisible;
  }
}
