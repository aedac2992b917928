import { Component } from '@angular/core';
import { CheckboxGroupComponent } from '@wv/design-system/checkbox';
import { FIELD_PARTS, FieldComponent } from './field';

/** Several choices, all visible. */
@Component({
  selector: 'wv-form-multi-checkbox-field',
  imports: [...FIELD_PARTS, CheckboxGroupComponent],
  template: `
    <div class="container">
      <span class="checkboxes-label" [id]="id">{{ props.label }}</span>
      <wv-ion-checkbox-group
        [class]="props.cssClasses"
        [attr.aria-labelledby]="id"
        [options]="props.options ?? []"
        [formControl]="formControl"
        [footer]="hasErrorArea"
        [messages]="messages"
        [wvTestId]="testId"
      />
    </div>
  `,
  styles: `
    .container {
      display: grid;
      gap: var(--spacing-md);
    }
    .checkboxes-label {
      color: var(--text-950);
      font: 500 var(--type-sm);
    }
  `,
})
export class MultiCheckboxFieldComponent extends FieldComponent {}
