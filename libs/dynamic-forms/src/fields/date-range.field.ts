import { Component, computed } from '@angular/core';
import { DateRangePickerComponent } from '@wv/design-system/date-range';
import { rulesForPicker } from './date-rules';
import { FIELD_PARTS, FieldComponent } from './field';

@Component({
  selector: 'wv-form-date-range-picker-field',
  imports: [...FIELD_PARTS, DateRangePickerComponent],
  template: `
    <wv-ion-date-range-picker
      size="48"
      [class]="props.cssClasses"
      [formControl]="formControl"
      [label]="props.label ?? ''"
      [selectDateHeaderMessage]="props.label"
      [minDate]="props.dateMin"
      [maxDate]="props.dateMax"
      [startLabel]="props.startPlaceholder ?? ''"
      [endLabel]="props.endPlaceholder ?? ''"
      [startPlaceholder]="props.startPlaceholder ?? ''"
      [endPlaceholder]="props.endPlaceholder ?? ''"
      [maskPattern]="props.maskPattern"
      [validators]="rules()"
      [footer]="hasErrorArea"
      [messages]="messages"
      [wvTestId]="testId"
    />
  `,
})
export class DateRangeFieldComponent extends FieldComponent {
  protected readonly rules = computed(() => rulesForPicker(this.props.validators));
}
