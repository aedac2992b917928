import { Component, ViewEncapsulation, booleanAttribute, input } from '@angular/core';
import type { ButtonHierarchy } from '../button';
import { InputFooterComponent } from '../field';
import type { ErrorMessages } from '../form-errors';
import { ValueControl, provideValueControl } from '../value-control';

/** One choice among the options, buttons or tiles that stand inside. */
@Component({
  selector: 'wv-ion-radio-group',
  imports: [InputFooterComponent],
  providers: [provideValueControl(RadioGroupComponent)],
  template: `
    <ng-content />
    @if (footer()) {
      <wv-ion-input-footer [messages]="messages()" />
    }
  `,
  styleUrl: './radio-group.css',
  encapsulation: ViewEncapsulation.None,
  host: { role: 'radiogroup', '[attr.aria-describedby]': 'describe(footer())' },
})
export class RadioGroupComponent extends ValueControl<unknown> {
  /** Makes the options one group for the browser: the arrow keys move the choice. */
  readonly name = input.required<string>();
  /** Options know "16" and "20", buttons their own sizes. */
  readonly size = input('16');
  readonly checkedButtonHierarchy = input<ButtonHierarchy>('primary');
  readonly messages = input<ErrorMessages>();
  /** Tiles show their error look by it. */
  readonly showError = input(false, { transform: booleanAttribute });
  readonly footer = input(true, { transform: booleanAttribute });

  constructor() {
    super(null);
  }

  choose(value: unknown): void {
    if (this.disabled()) return;
    this.commit(value);
    this.touch();
  }
}
