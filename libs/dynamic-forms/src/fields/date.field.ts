import { Component, computed } from '@angular/core';
import { DatepickerComponent } from '@wv/design-system/datepicker';
import { rulesForPicker } from './date-rules';
import { FIELD_PARTS, FieldComponent } from './field';

@Component({
  selector: 'wv-form-datepicker-field',
  imports: [...FIELD_PARTS, DatepickerComponent],
  template: `
    <div class="datepicker-field-container" [class]="props.cssClasses">
      <wv-ion-datepicker
        size="48"
        [formControl]="formControl"
        [label]="props.label ?? ''"
        [selectDateHeaderMessage]="props.label"
        [showLabel]="!props.floatingLabel"
        [floatingLabel]="props.floatingLabel"
        [minDate]="props.dateMin"
        [maxDate]="props.dateMax"
        [placeholder]="props.placeholder"
        [maskPattern]="props.maskPattern"
        [validators]="rules()"
        [footer]="hasErrorArea"
        [messages]="messages"
        [wvTestId]="testId"
      />
    </div>
  `,
})
export class DateFieldComponent extends FieldComponent {
  protected readonly rules = computed(() => rulesForPicker(this.props.validators));
}
