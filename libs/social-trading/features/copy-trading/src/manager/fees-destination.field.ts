import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { SegmentButtonComponent, SegmentComponent } from '@wv/design-system/segment';
import { Field } from '@wv/social-trading/ui/fields';

/** Where a strategy's fees go, as the form asks that creates one. */
@Component({
  imports: [ReactiveFormsModule, SegmentButtonComponent, SegmentComponent],
  template: `
    <wv-ion-segment [attr.aria-label]="props.label" [formControl]="formControl" [name]="field.id ?? ''" [size]="40">
      @for (option of props.options; track option.value) {
        <wv-ion-segment-button [value]="option.value">{{ option.label }}</wv-ion-segment-button>
      }
    </wv-ion-segment>
  `,
})
export class FeesDestinationField extends Field<{ options: { value: string; label: string }[] }> {}
