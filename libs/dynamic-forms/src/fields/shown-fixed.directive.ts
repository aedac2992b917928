import { Directive, effect, inject, input } from '@angular/core';
import { ValueControl, followControl } from '@wv/design-system/value-control';

/** Shows a control as disabled while its answer still counts: there was only one choice. */
@Directive({ selector: '[wvShownFixed]' })
export class ShownFixedDirective {
  readonly isFixed = input<boolean | undefined>(false, { alias: 'wvShownFixed' });

  constructor() {
    const control = inject<ValueControl<unknown>>(ValueControl);
    const isDisabled = followControl(control.formControl, ({ disabled }) => disabled);
    effect(() => control.disabled.set(!!this.isFixed() || !!isDisabled()));
  }
}
