import { Component } from '@angular/core';
import { FIELD_PARTS, FieldComponent } from './field';

/** A phrase in a sentence that switches something on and off. */
@Component({
  selector: 'wv-form-toggle-field',
  imports: [...FIELD_PARTS],
  template: `
    <div [class]="props.cssClasses">
      <input
        type="checkbox"
        class="sr-only"
        [id]="name"
        [name]="name"
        [formControl]="formControl"
        [attr.aria-label]="props.simpleText + ' ' + props.label"
        [wvTestId]="testId"
      />
      <span>{{ props.simpleText }}</span>
      <label class="finger-target" [for]="name">&ngsp;{{ props.label }}&ngsp;</label>
    </div>
  `,
  styles: `
    div {
      position: relative;
      color: var(--text-500);
      font: 400 var(--type-sm);
    }
    label {
      border-radius: var(--radius-sm);
      color: var(--text-brand);
      font-weight: 600;
      cursor: pointer;
    }
    :focus-visible ~ label {
      outline: 2px solid var(--borders-brand);
      outline-offset: 2px;
    }
    :disabled ~ label {
      color: var(--text-300);
      cursor: default;
    }
  `,
})
export class ToggleFieldComponent extends FieldComponent {}
