import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { PasswordComponent } from '@wv/design-system/password';
import { InputComponent } from '@wv/design-system/text-input';
import { Field } from '../../fields/field';

interface PasswordProps {
  /** Any other type than "password" is shown as it is typed. */
  type?: string;
  autocomplete?: string;
  /** The placeholder is shown as it is, not looked up. */
  dynamic?: boolean;
}

@Component({
  selector: 'common-form-password',
  imports: [InputComponent, PasswordComponent, ReactiveFormsModule],
  template: `
    @if ((props.type ?? 'password') === 'password') {
      <wv-ion-password
        class="fix-autocompletion"
        [formControl]="formControl"
        [label]="text(props.label)"
        [floatingLabel]="props.floatingLabel"
        [placeholder]="text(props.placeholder, !!props.dynamic)"
        [autocomplete]="props.autocomplete ?? 'on'"
        [size]="props.size ?? '40'"
        [footer]="props.footer"
        [hint]="hint"
        [messages]="messages"
      />
    } @else {
      <wv-ion-input
        class="fix-autocompletion"
        [formControl]="formControl"
        [label]="text(props.label)"
        [floatingLabel]="props.floatingLabel"
        [placeholder]="text(props.placeholder, !!props.dynamic)"
        [autocomplete]="props.autocomplete ?? 'on'"
        [type]="props.type ?? 'text'"
        [size]="props.size ?? '40'"
        [footer]="props.footer"
        [hint]="hint"
        [messages]="messages"
      />
    }
  `,
})
export class PasswordField extends Field<PasswordProps> {}
