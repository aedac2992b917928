import { Component } from '@angular/core';
import { FieldType, FormlyField } from '@ngx-formly/core';

/** The fields of a form, or of a section, one below the other. */
@Component({
  selector: 'common-form-stack',
  imports: [FormlyField],
  template: `
    @for (each of field.fieldGroup; track each) {
      <formly-field [field]="each" />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--spacing-xl);
    }
  `,
})
export class StackField extends FieldType {}
