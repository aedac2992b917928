import { Directive, inject } from '@angular/core';
import { BreakpointsService } from '@wv/design-system/breakpoints';

/** Many press Enter on a phone's keypad only to put it away, before they have finished: there it sends nothing. */
@Directive({ selector: '[appDoneKey]', host: { '(keydown.enter)': 'putAway($event)' } })
export class DoneKeyDirective {
  private readonly hasMouse = inject(BreakpointsService).hasMouse;

  protected putAway(event: Event): void {
    if (this.hasMouse() || !(event.target instanceof HTMLInputElement)) return;
    event.preventDefault();
    event.target.blur();
  }
}
