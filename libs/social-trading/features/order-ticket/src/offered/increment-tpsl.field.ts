import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { FieldType, type FieldTypeConfig } from '@ngx-formly/core';
import type { NumberParams } from '@wv/design-system/number-mask';
import { IncrementBoxTpslComponent } from './increment-box-tpsl';

export interface IncrementTpslProps {
  readonly label?: string;
  readonly placeholder?: string;
  readonly maskOptions?: NumberParams;
  readonly inputDisabled?: boolean;
  readonly plusDisabled?: boolean;
  readonly minusDisabled?: boolean;
  readonly hideControls?: boolean;
  readonly plus?: () => void;
  readonly minus?: () => void;
}

/** A number that the description of the form steps. */
@Component({
  selector: 'common-form-increment-tpsl',
  imports: [IncrementBoxTpslComponent, ReactiveFormsModule],
  template: `
    <common-increment-box-tpsl
      [label]="props.label ?? ''"
      [placeholder]="props.placeholder ?? ''"
      [maskOptions]="props.maskOptions ?? {}"
      [inputDisabled]="!!props.inputDisabled"
      [plusDisabled]="!!props.plusDisabled"
      [minusDisabled]="!!props.minusDisabled"
      [hideControls]="!!props.hideControls"
      [formControl]="formControl"
      (plus)="props.plus?.()"
      (minus)="props.minus?.()"
    />
  `,
})
export class IncrementTpslField extends FieldType<FieldTypeConfig<IncrementTpslProps>> {}
