import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { DatepickerComponent } from '@wv/design-system/datepicker';
import { Field } from '../../fields/field';

/** One date, typed or picked. The form gets it as "dd/MM/yyyy". */
@Component({
  selector: 'common-form-datepicker',
  imports: [DatepickerComponent, ReactiveFormsModule],
  template: `
    <wv-ion-datepicker
      floatingLabel
      maskPattern="d0/M0/0000"
      [formControl]="formControl"
      [label]="props.label ?? ''"
      [placeholder]="props.placeholder ?? text('common.selectDate', false)"
      [maskValidation]="false"
      [minDate]="props.minDate"
      [maxDate]="props.maxDate"
      [size]="props.size ?? '40'"
      [footer]="props.footer"
      [messages]="messages"
    />
  `,
})
export class DatepickerField extends Field<{ minDate?: Date | string; maxDate?: Date | string }> {}
