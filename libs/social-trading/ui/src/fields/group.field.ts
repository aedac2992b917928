import { Component } from '@angular/core';
import { FieldType, FormlyField } from '@ngx-formly/core';

/** Fields that stand together. The forms library's own group stays empty in an application that is built apart. */
@Component({
  selector: 'common-form-group',
  imports: [FormlyField],
  template: `
    @for (each of field.fieldGroup; track each) {
      <formly-field [field]="each" />
    }
  `,
  host: { '[class]': "field.fieldGroupClassName ?? ''" },
})
export class GroupField extends FieldType {}
