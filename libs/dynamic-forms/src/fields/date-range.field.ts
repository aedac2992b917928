import { Component, computed } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { DateRangePickerComponent } from '@wv/design-system/date-range';
import { TestIdDirective } from '@wv/domains/shared/ui';
import { rulesForPicker } from './date-rules';
import { FieldComponent } from './field';

@Component({
  selector: 'wv-form-date-range-picker-field',
  imports: [DateRangePickerComponent, ReactiveFormsModule, TestIdDirective],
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
