import { NgTemplateOutlet } from '@angular/common';
import { Component, type TemplateRef } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import {
  DropdownComponent,
  WvDropdownItemTemplateDirective,
  WvDropdownSelectedTemplateDirective,
} from '@wv/design-system/dropdown';
import type { FieldSize } from '@wv/design-system/field';
import type { SelectOption } from '../../controls';
import { Field } from '../../fields/field';

interface WvIonDropdownProps {
  options: SelectOption[];
  buttonSize?: FieldSize;
  /** Both are given the option. */
  dropdownSelectedTemplate?: TemplateRef<unknown>;
  dropdownItemsTemplate?: TemplateRef<unknown>;
}

/** One choice from a list that is drawn by the caller's templates. */
@Component({
  selector: 'common-form-wv-ion-dropdown',
  imports: [
    DropdownComponent,
    NgTemplateOutlet,
    ReactiveFormsModule,
    WvDropdownItemTemplateDirective,
    WvDropdownSelectedTemplateDirective,
  ],
  template: `
    <wv-ion-dropdown
      floatingLabel
      valueField="value"
      textField="label"
      [formControl]="formControl"
      [data]="props.options"
      [label]="props.label ?? ''"
      [placeholder]="text(props.placeholder)"
      [required]="!!props.required"
      [size]="props.buttonSize ?? props.size ?? '40'"
      [footer]="props.footer"
      [hint]="hint"
      [messages]="messages"
    >
      <ng-template wvIonDropdownSelectedTemplate let-option>
        @if (props.dropdownSelectedTemplate; as template) {
          <ng-container [ngTemplateOutlet]="template" [ngTemplateOutletContext]="{ $implicit: option }" />
        } @else {
          {{ option?.label }}
        }
      </ng-template>
      <ng-template wvIonDropdownItemTemplate let-option>
        @if (props.dropdownItemsTemplate; as template) {
          <ng-container [ngTemplateOutlet]="template" [ngTemplateOutletContext]="{ $implicit: option }" />
        } @else {
          {{ option.label }}
        }
      </ng-template>
    </wv-ion-dropdown>
  `,
})
export class WvIonDropdownField extends Field<WvIonDropdownProps> {}
