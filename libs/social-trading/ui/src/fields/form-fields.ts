import { Component, input } from '@angular/core';
import type { FormGroup } from '@angular/forms';
import { type FormlyFieldConfig, type FormlyFormOptions, FormlyForm } from '@ngx-formly/core';

/**
 * Shows a form that an application describes itself. If it imported `FormlyForm` from the package, it would get another copy,
 * which knows none of our fields.
 */
@Component({
  selector: 'st-form-fields',
  imports: [FormlyForm],
  template: '<formly-form [fields]="fields()" [form]="form()" [model]="model()" [options]="options()" />',
})
export class FormFieldsComponent {
  readonly form = input.required<FormGroup>();
  readonly fields = input.required<FormlyFieldConfig[]>();
  readonly model = input.required<Record<string, unknown>>();
  readonly options = input<FormlyFormOptions>({});
}
