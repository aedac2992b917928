import { ElementRef, afterRenderEffect, inject } from '@angular/core';
import { HardwareBackBtnService } from './hardware-back-btn.service';

/** The steps of a form come off before its page does. */
const ABOVE_PAGES = 102;

/**
 * Each step that a client has taken in a form is one press of the browser's or the phone's back button, too. To be called by a
 * component that provides `HardwareBackBtnService`.
 */
export function takeStepsBack(steps: () => number, goBack: () => void): void {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  // The frame reads how many there are.
  afterRenderEffect(() => {
    host.dataset['stepsBack'] = String(steps());
    host.dispatchEvent(new Event('formStepChange', { bubbles: true }));
  });
  inject(HardwareBackBtnService).init({ canGoBack: () => steps() > 0, pop: goBack }, ABOVE_PAGES);
}
