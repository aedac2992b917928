import type { HttpErrorResponse } from '@angular/common/http';
import { Component } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { PhoneNumberInputComponent } from '@wv/design-system/phone-number';
import { isHttpErrorWithBody, mapExternalErrorsToMessages } from '../errors/external-errors';
import { FIELD_PARTS, FieldComponent } from '../fields/field';
import { ValidatePhoneNumberDirective } from './validate-phone-number.directive';

/** A phone number with its country, checked by the gateway as well. */
@Component({
  selector: 'wv-form-phone-field',
  imports: [...FIELD_PARTS, PhoneNumberInputComponent, TranslocoPipe, ValidatePhoneNumberDirective],
  template: `
    <div [class]="props.cssClasses">
      <wv-ion-phone-number-input
        size="48"
        [validatePhoneNumber]="formControl"
        (asyncValidationError)="takeReason($event)"
        [formControl]="formControl"
        [availableCountryCodes]="$any(props.options ?? [])"
        [label]="props.label ?? ''"
        [floatingLabel]="!!props.floatingLabel"
        [countryCodeLabel]="'ma_country_phone_code' | transloco"
        [placeholder]="props.placeholder ?? ''"
        [footer]="hasErrorArea"
        [messages]="messages"
        [wvTestId]="testId"
      />
    </div>
  `,
  styleUrl: './phone.field.css',
})
export class PhoneFieldComponent extends FieldComponent {
  /** The gateway's own words for a refused number come before ours. */
  protected takeReason(failure: HttpErrorResponse): void {
    const reason = isHttpErrorWithBody(failure) && mapExternalErrorsToMessages(failure.error.reason, 'invalidPhoneFormat');
    if (reason) Object.assign((this.field.validation ??= {}).messages ?? {}, reason);
  }
}
