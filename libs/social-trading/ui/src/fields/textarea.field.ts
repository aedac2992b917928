import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { TextareaComponent } from '@wv/design-system/textarea';
import { Field } from './field';

@Component({
  selector: 'common-form-textarea',
  imports: [ReactiveFormsModule, TextareaComponent],
  template: `
    <wv-ion-textarea
      [formControl]="formControl"
      [label]="text(props.label)"
      [hideLabel]="!!field.wrappers?.includes('label')"
      [placeholder]="text(props.placeholder)"
      [hint]="hint"
      [rows]="props.rows ?? 2"
      [resize]="props.resize"
      [footer]="props.footer"
      [messages]="messages"
      [attr.data-test]="props.label"
    />
  `,
  // Above its field stands a whole question, which is there to be read.
  styles: ':host { --label-color: var(--text-950); --label-font: 500 var(--type-sm); }',
})
export class TextareaField extends Field<{ rows?: number; resize?: boolean }> {}
