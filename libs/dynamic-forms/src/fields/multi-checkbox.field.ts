import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { CheckboxGroupComponent } from '@wv/design-system/checkbox';
import { TestIdDirective } from '@wv/domains/shared/ui';
import { FieldComponent } from './field';

/** Several choices, all visible. */
@Component({
  selector: 'wv-form-multi-checkbox-field',
  imports: [CheckboxGroupComponent, ReactiveFormsModule, TestIdDirective],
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
