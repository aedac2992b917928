import { Component } from '@angular/core';
import { PasswordComponent } from '@wv/design-system/password';
import { FIELD_PARTS, FieldComponent } from './field';

/** A password that is entered, not chosen. */
@Component({
  selector: 'wv-form-password-field',
  imports: [...FIELD_PARTS, PasswordComponent],
  template: `
    <div [class]="props.cssClasses">
      <wv-ion-password
        size="48"
        [formControl]="formControl"
        [autocomplete]="props.shouldAutocomplete ? browserName : undefined"
        [label]="props.label ?? ''"
        [floatingLabel]="props.floatingLabel"
        [showLabel]="props.showLabel"
        [footer]="hasErrorArea"
        [messages]="messages"
        [wvTestId]="testId"
      />
    </div>
  `,
})
export class PasswordFieldComponent extends FieldComponent {
  /** A repeated password is new, too. */
  protected get browserName(): string {
    return this.name === 'password_confirmation' ? 'new-password' : 'current-password';
  }
}
