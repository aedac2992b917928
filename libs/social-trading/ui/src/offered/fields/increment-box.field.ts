import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import { IncrementBoxComponent } from '../../controls';
import { Field } from '../../fields/field';

export interface IncrementBoxProps {
  /** The step. */
  increment?: number;
  /** "number", "currency" or "percentage". */
  inputType?: string;
  digitsInfo?: number | string;
  min?: number;
  max?: number;
  incrementDisabled?: boolean;
  click?: (field: FormlyFieldConfig, event: Event) => void;
}

/** A number between a minus and a plus. */
@Component({
  selector: 'common-form-increment-box',
  imports: [IncrementBoxComponent, ReactiveFormsModule],
  template: `
    <common-increment-box
      [class.pressable]="props.click && props.incrementDisabled"
      [formControl]="formControl"
      [label]="text(props.label)"
      [size]="props.size ?? '40'"
      [increment]="props.increment ?? 1"
      [type]="props.inputType ?? 'number'"
      [digitsInfo]="toNumber(props.digitsInfo)"
      [min]="props.min || 0"
      [max]="props.max"
      [incrementDisabled]="!!props.incrementDisabled"
      (click)="props.click?.(field, $event)"
    />
  `,
  styles: `
    .pressable {
      cursor: pointer;
    }
  `,
})
export class IncrementBoxField extends Field<IncrementBoxProps> {
  protected readonly toNumber = (digits: number | string = 1) => Number(digits);
}
