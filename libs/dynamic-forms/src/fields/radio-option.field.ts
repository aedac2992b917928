import { Component } from '@angular/core';
import { RadioGroupComponent, RadioOptionComponent } from '@wv/design-system/radio';
import { FIELD_PARTS, FieldComponent } from './field';

/** One choice as plain radios in a row. */
@Component({
  imports: [...FIELD_PARTS, RadioGroupComponent, RadioOptionComponent],
  template: `
    <wv-ion-radio-group
      [class]="props.cssClasses"
      [name]="name"
      [formControl]="formControl"
      [footer]="false"
      [attr.aria-label]="props.label"
      [wvTestId]="testId"
    >
      <div class="options">
        @for (option of props.options; track option.key) {
          <wv-ion-radio-option [value]="option.key">{{ option.value }}</wv-ion-radio-option>
        }
      </div>
    </wv-ion-radio-group>
  `,
  styles: `
    .options {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: var(--spacing-xl);
    }
  `,
})
export class RadioOptionFieldComponent extends FieldComponent {}
