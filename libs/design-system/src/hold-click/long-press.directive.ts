import { DestroyRef, Directive, inject, input, output } from '@angular/core';

/** Says when its host has been pressed for a while. */
@Directive({
  selector: '[wvIonLongPress]',
  host: {
    '(mousedown)': 'start()',
    '(touchstart)': 'start()',
    '(mouseup)': 'cancel()',
    '(mouseleave)': 'cancel()',
    '(touchend)': 'cancel()',
    '(touchcancel)': 'cancel()',
  },
})
export class LongPressDirective {
  /** In ms; the bare attribute waits a second. */
  readonly wvIonLongPress = input(1000, { transform: (duration: unknown) => Number(duration) || 1000 });
  readonly longPress = output();
  private timer?: ReturnType<typeof setTimeout>;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.cancel());
  }

  protected start(): void {
    this.cancel();
    this.timer = setTimeout(() => this.longPress.emit(), this.wvIonLongPress());
  }

  protected cancel(): void {
    clearTimeout(this.timer);
  }
}
