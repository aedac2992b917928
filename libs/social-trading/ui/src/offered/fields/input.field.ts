import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { InputComponent } from '@wv/design-system/text-input';
import { Field } from '../../fields/field';

/** One line of text. */
@Component({
  selector: 'common-form-input, common-form-wv-input',
  imports: [InputComponent, ReactiveFormsModule],
  template: `
    <wv-ion-input
      [formControl]="formControl"
      [label]="text(props.label)"
      [floatingLabel]="props.floatingLabel"
      [placeholder]="text(props.placeholder)"
      [type]="props.type ?? 'text'"
      [size]="props.size ?? '40'"
      [footer]="props.footer"
      [hint]="hint"
      [messages]="messages"
      [attr.data-test]="props.label"
    />
  `,
})
export class InputField extends Field<{ type?: string }> {}
