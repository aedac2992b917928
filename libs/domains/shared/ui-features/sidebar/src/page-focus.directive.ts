import { DOCUMENT, Directive, ElementRef, inject } from '@angular/core';
import { beginInField } from '@wv/core/util';

/** When pages come and go, the focus moves to the title of a new one, and returns to where it was on an earlier one. */
@Directive({ selector: 'ion-nav', host: { '(ionNavWillChange)': 'leave()', '(ionNavDidChange)': 'arrive()' } })
export class PageFocusDirective {
  private readonly document = inject(DOCUMENT);
  private readonly stack = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly places = new WeakMap<Element, HTMLElement>();

  protected leave(): void {
    const place = this.document.activeElement;
    const page = place?.closest('.ion-page');
    if (page && place instanceof HTMLElement) this.places.set(page, place);
  }

  protected arrive(): void {
    const { activeElement, body } = this.document;
    const page = Array.from(this.stack.children).findLast((each) => !each.classList.contains('ion-page-hidden'));
    const isLost = activeElement === body || (this.stack.contains(activeElement) && !page?.contains(activeElement));
    if (!page || !isLost) return;
    const place = this.places.get(page);
    const title = page.querySelector<HTMLElement>('[role=heading], h1') ?? (page as HTMLElement); // it may still be on its way
    title.tabIndex = -1;
    // So that a screen reader names the page in front of its first field.
    if (title !== page) Object.assign(page, { role: 'group', ariaLabel: title.textContent });
    // The page may have been redrawn in the meantime.
    const goal = place?.isConnected ? place : title;
    goal.focus({ preventScroll: true });
    if (goal === title) beginInField(page);
  }
}
