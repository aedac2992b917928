import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import { type ButtonToggleItem, CommonButtonToggleComponent, PillComponent, type SelectOption } from '../../controls';
import { Field } from '../../fields/field';

interface PillProps {
  options: SelectOption[];
  pillClass?: string;
  containerClass?: string;
  multiple?: boolean;
  /** Called with each pick. */
  change?: (field: FormlyFieldConfig, value: unknown) => void;
}

/** One or several choices as a row of pills. */
@Component({
  selector: 'common-form-pill',
  imports: [PillComponent],
  template: `
    <common-pill
      [control]="formControl"
      [pills]="props.options"
      [label]="text(props.label)"
      [pillClass]="props.pillClass ?? ''"
      [containerClass]="props.containerClass ?? ''"
      [multiple]="!!props.multiple"
      [bypassTranslation]="!!props.bypassTranslation"
      (picked)="props.change?.(field, $event)"
    />
  `,
})
export class PillField extends Field<PillProps> {}

/** One of two or three joined choices. */
@Component({
  selector: 'common-form-button-toggle',
  imports: [CommonButtonToggleComponent, ReactiveFormsModule],
  template: `
    <common-button-toggle
      [formControl]="formControl"
      [items]="props.options"
      [label]="text(props.label)"
      [activeClass]="props.activeClass ?? ''"
      [defaultValue]="field.defaultValue ?? ''"
      [bypassTranslation]="!!props.bypassTranslation"
    />
  `,
})
export class ButtonToggleField extends Field<{ options: ButtonToggleItem[]; activeClass?: string }> {}
