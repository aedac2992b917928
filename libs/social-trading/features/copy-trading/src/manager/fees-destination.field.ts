import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { RadioGroupComponent, RadioOptionComponent } from '@wv/design-system/radio';
import { Field } from '@wv/social-trading/ui/fields';

/** Where a strategy's fees go, as the form asks that creates one. */
@Component({
  imports: [RadioGroupComponent, RadioOptionComponent, ReactiveFormsModule],
  template: `
    <wv-ion-radio-group [attr.aria-label]="props.label" [footer]="false" [formControl]="formControl" [name]="field.id ?? ''">
      <div>
        @for (option of props.options; track option.value) {
          <wv-ion-radio-option [value]="option.value">{{ option.label }}</wv-ion-radio-option>
        }
      </div>
    </wv-ion-radio-group>
  `,
  styles: `
    div {
      display: flex;
      flex-wrap: wrap;
      gap: var(--spacing-xl);
    }
  `,
})
export class FeesDestinationField extends Field<{ options: { value: string; label: string }[] }> {}
