import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { TranslocoPipe } from '@jsverse/transloco';
import { CheckboxComponent } from '@wv/design-system/checkbox';
import { Field } from './field';

export interface CheckboxProps {
  description?: string;
}

/** A box with its label, which may hold markup, and a line below it. Without a wrapper it says itself that it is required. */
@Component({
  selector: 'common-form-checkbox',
  imports: [CheckboxComponent, ReactiveFormsModule, TranslocoPipe],
  template: `
    @let isWrong = formControl.invalid && formControl.touched;
    <div [class.error]="isWrong">
      <wv-ion-checkbox
        [formControl]="formControl"
        [indeterminate]="false"
        [label]="props.label"
        [subLabel]="text(props.description)"
      />
      @if (isWrong && !field.wrappers?.length) {
        <p role="alert">{{ 'field_required' | transloco }}</p>
      }
    </div>
  `,
  styleUrl: './checkbox.field.css',
})
export class CheckboxField extends Field<CheckboxProps> {}
