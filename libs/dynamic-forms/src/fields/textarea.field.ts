import { Component } from '@angular/core';
import { TextareaComponent } from '@wv/design-system/textarea';
import { FIELD_PARTS, FieldComponent } from './field';

@Component({
  selector: 'wv-form-text-input-field',
  imports: [...FIELD_PARTS, TextareaComponent],
  template: `
    <div [class]="props.cssClasses" [id]="name">
      <wv-ion-textarea
        [formControl]="formControl"
        [label]="props.label ?? ''"
        [size]="size"
        [placeholder]="props.placeholder"
        [resize]="$any(props.resize)"
        [rows]="$any((isDesktopWeb() ? props.desktopRows : props.mobileRows) ?? 2)"
        [inputmode]="props.keyboardType ?? 'text'"
        [footer]="hasErrorArea"
        [messages]="messages"
        [wvTestId]="testId"
      />
    </div>
  `,
})
export class TextareaFieldComponent extends FieldComponent {}
