import { Component, type OnInit } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { ButtonComponent } from '@wv/design-system/button';
import { ClipboardDirective } from '@wv/design-system/clipboard';
import { IconComponent } from '@wv/design-system/icon';
import { InputComponent } from '@wv/design-system/text-input';
import { FieldComponent } from './field';

/** A value to be copied, not changed. */
@Component({
  selector: 'wv-form-disabled-copiable-field',
  imports: [ButtonComponent, ClipboardDirective, IconComponent, InputComponent, ReactiveFormsModule],
  template: `
    <div [class]="props.cssClasses" [id]="name">
      <wv-ion-input
        inputmode="text"
        floatingLabel
        showLabel
        [footer]="false"
        [formControl]="formControl"
        [label]="props.label ?? ''"
        [size]="size"
      >
        <button
          slot="end"
          wvIonButton
          type="button"
          buttonHierarchy="fullWidthIcon"
          size="32"
          wvIonCopyClipboard
          [content]="formControl.value ?? ''"
        >
          <wv-ion-icon slot="icon-only" name="copy" [size]="20" />
          {{ props.label }}
        </button>
      </wv-ion-input>
    </div>
  `,
})
export class DisabledCopiableFieldComponent extends FieldComponent implements OnInit {
  ngOnInit(): void {
    this.formControl.disable();
    this.formControl.setValue(this.props.value);
  }
}
