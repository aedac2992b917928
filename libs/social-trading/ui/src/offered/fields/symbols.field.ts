import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { WvDropdownItemTemplateDirective, WvDropdownSelectedTemplateDirective } from '@wv/design-system/dropdown';
import { IconComponent } from '@wv/design-system/icon';
import { MultiDropdownComponent } from '@wv/design-system/multi-dropdown';
import { Field } from '../../fields/field';
import { SymbolComponent } from '../../figures';

interface SymbolOption {
  /** The instrument's name. */
  value: string;
  label: string;
  /** The instrument whose icon is shown. */
  bgIcon: string;
}

/** Several instruments from a list that may arrive late. */
@Component({
  selector: 'common-form-async-symbol-multiselect',
  imports: [
    IconComponent,
    MultiDropdownComponent,
    ReactiveFormsModule,
    SymbolComponent,
    WvDropdownItemTemplateDirective,
    WvDropdownSelectedTemplateDirective,
  ],
  template: `
    <wv-ion-multi-dropdown
      floatingLabel
      isSearchEnabled
      ordered
      valueField="value"
      textField="label"
      [formControl]="formControl"
      [data]="props.options ?? []"
      [label]="text(props.label)"
      [placeholder]="text(props.placeholder)"
      [size]="props.size ?? '40'"
      [footer]="props.footer"
      [messages]="messages"
    >
      <ng-template wvIonDropdownSelectedTemplate let-chosen>
        @for (option of chosen; track option.value) {
          <span class="chip">
            <common-symbol [onlyIcon]="true" [symbol]="option.bgIcon" [symbolText]="option.value" [symbolWidth]="16" />
            {{ option.value }}
          </span>
        } @empty {
          <span class="wv-ion-placeholder">{{ text(props.placeholder) }}</span>
        }
      </ng-template>
      <ng-template wvIonDropdownItemTemplate let-option let-isSelected="isSelected">
        <common-symbol [onlyIcon]="true" [symbol]="option.bgIcon" [symbolText]="option.value" [symbolWidth]="25" />
        <span class="name">{{ option.value }}</span>
        @if (isSelected) {
          <wv-ion-icon name="check" [size]="16" />
        }
      </ng-template>
    </wv-ion-multi-dropdown>
  `,
  styleUrl: './symbols.field.css',
  host: { class: 'common-select' },
})
export class SymbolsField extends Field<{ options?: SymbolOption[] }> {}
