import { Component, type OnInit } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { ClipboardDirective } from '@wv/design-system/clipboard';
import { IconComponent } from '@wv/design-system/icon';
import { InputComponent } from '@wv/design-system/text-input';
import { FieldComponent } from './field';

/** A value to be copied, not changed. */
@Component({
  selector: 'wv-form-disabled-copiable-field',
  imports: [ButtonComponent, ClipboardDirective, IconComponent, InputComponent, ReactiveFormsModule, TranslocoPipe],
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
          {{ 'dynamic_form_copy' | transloco: { label: props.label } }}
        </button>
      </wv-ion-input>
    </div>
  `,
  // It cannot be changed, yet is here to be read.
  styles: 'div { --text-300: var(--text-700); }',
})
export class DisabledCopiableFieldComponent extends FieldComponent implements OnInit {
  ngOnInit(): void {
    this.formControl.disable();
    this.formControl.setValue(this.props.value);
  }
}
