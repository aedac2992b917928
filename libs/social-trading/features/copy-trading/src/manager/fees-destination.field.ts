import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { RadioButtonComponent, RadioGroupComponent } from '@wv/design-system/radio';
import { Field } from '@wv/social-trading/ui/fields';

/** Where a strategy's fees go, as the form asks that creates one. */
@Component({
  imports: [RadioButtonComponent, RadioGroupComponent, ReactiveFormsModule],
  template: `
    <wv-ion-radio-group
      checkedButtonHierarchy="black"
      [attr.aria-label]="props.label"
      [footer]="false"
      [formControl]="formControl"
      [name]="field.id ?? ''"
      size="40"
    >
      <div>
        @for (option of props.options; track option.value) {
          <wv-ion-radio-button [value]="option.value">{{ option.label }}</wv-ion-radio-button>
        }
      </div>
    </wv-ion-radio-group>
  `,
  styles: `
    div {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: var(--spacing-md);
    }
  `,
})
export class FeesDestinationField extends Field<{ options: { value: string; label: string }[] }> {}
