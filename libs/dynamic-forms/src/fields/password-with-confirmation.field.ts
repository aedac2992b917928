import { type AfterViewInit, Component, computed, viewChild } from '@angular/core';
import { FormControlDirective } from '@angular/forms';
import { NewPasswordComponent } from '@wv/domains/shared/ui';
import { FIELD_PARTS, FieldComponent } from './field';

/** A new password, with the rules that it must meet. */
@Component({
  selector: 'wv-form-password-with-confirmation-field',
  imports: [...FIELD_PARTS, NewPasswordComponent],
  template: `
    <wv-new-password
      size="48"
      placeholder=""
      [class]="props.cssClasses"
      [autocomplete]="props.shouldAutocomplete ? 'new-password' : 'one-time-code'"
      [requirements]="requirements()"
      [formControl]="formControl"
      [label]="props.label ?? ''"
      [floatingLabel]="!!props.floatingLabel"
      [footer]="hasErrorArea && (formControl.touched || !isListed)"
      [messages]="messages"
      [wvTestId]="testId"
    />
  `,
})
export class PasswordWithConfirmationFieldComponent extends FieldComponent implements AfterViewInit {
  protected readonly requirements = computed(() =>
    (this.props.bulletValidations ?? []).map(({ value, message = '' }) => ({ regex: String(value), errorMsg: message })),
  );
  private readonly binding = viewChild.required(FormControlDirective);

  /** The control ticks off its list itself until the client has left the box. */
  protected get isListed(): boolean {
    return Object.keys(this.formControl.errors ?? {}).join() === 'bulletValidation';
  }

  ngAfterViewInit(): void {
    // The control would also refuse an optional password that is left empty. The field's own checks hold the same rules.
    const { validator } = this.binding();
    if (!validator) return;
    this.formControl.removeValidators(validator);
    this.formControl.updateValueAndValidity();
  }
}
