import { Directive, effect, input, model } from '@angular/core';

/** Resets a state after a while: a flag to false, anything else to an empty text. */
@Directive({ selector: '[wvIonTimeoutState]' })
export class TimeoutStateDirective<State> {
  readonly wvIonTimeoutState = model.required<State>();
  /** In ms. */
  readonly timeout = input(1000);

  constructor() {
    effect((onCleanup) => {
      const resting = (typeof this.wvIonTimeoutState() === 'boolean' ? false : '') as State;
      const timer = setTimeout(() => this.wvIonTimeoutState.set(resting), this.timeout());
      onCleanup(() => clearTimeout(timer));
    });
  }
}
