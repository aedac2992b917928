import { Directive, ElementRef, inject, input } from '@angular/core';
import { ObserveVisibilityContainerDirective } from './observe-visibility-container.directive';

/** A tab that leads to its section of the page. */
@Directive({
  selector: '[wvIonObserveVisibilityTab]',
  host: { '(click)': 'container.scrollToSection(wvIonObserveVisibilityTab())' },
})
export class ObserveVisibilityTabDirective {
  /** The index of its section. */
  readonly wvIonObserveVisibilityTab = input.required<number>();
  readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly container = inject(ObserveVisibilityContainerDirective);
}
