import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { FieldType, type FieldTypeConfig } from '@ngx-formly/core';
import { IncrementBoxComponent } from '@wv/social-trading/ui/controls';
import type { IncrementBoxProps } from '@wv/social-trading/ui/fields';

/** A plain number between a minus and a plus. */
@Component({
  selector: 'common-form-increment-box-small',
  imports: [IncrementBoxComponent, ReactiveFormsModule],
  template: `
    <common-increment-box-small
      [class.pressable]="props.click && props.incrementDisabled"
      [formControl]="formControl"
      [increment]="props.increment ?? 1"
      [type]="props.inputType ?? 'number'"
      [digitsInfo]="toNumber(props.digitsInfo ?? 1)"
      [min]="props.min ?? 0"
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
export class IncrementBoxSmallField extends FieldType<FieldTypeConfig<IncrementBoxProps>> {
  protected readonly toNumber = Number;
}
