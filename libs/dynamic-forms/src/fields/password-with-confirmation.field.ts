import { Component, computed } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { NewPasswordComponent, TestIdDirective } from '../awaited';
import { FieldComponent } from './field';

/** These failures show in the list of requirements. */
const listed = new Set(['weak', 'bulletValidation']);

/** A new password, with the rules that it must meet. */
@Component({
  selector: 'wv-form-password-with-confirmation-field',
  imports: [NewPasswordComponent, ReactiveFormsModule, TestIdDirective],
  template: `
    <wv-new-password
      size="48"
      placeholder=""
      [class]="props.cssClasses"
      [autocomplete]="props.shouldAutocomplete ? 'new-password' : undefined"
      [requirements]="requirements()"
      [formControl]="formControl"
      [label]="props.label ?? ''"
      [floatingLabel]="!!props.floatingLabel"
      [footer]="hasErrorArea && !isListed"
      [messages]="messages"
      [wvTestId]="testId"
    />
  `,
})
export class PasswordWithConfirmationFieldComponent extends FieldComponent {
  protected readonly requirements = computed(() =>
    (this.props.bulletValidations ?? []).map(({ value, message = '' }) => ({ regex: String(value), errorMsg: message })),
  );

  protected get isListed(): boolean {
    const { errors } = this.formControl;
    return !!errors && Object.keys(errors).every((key) => listed.has(key));
  }
}
