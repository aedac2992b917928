import { Component, computed } from '@angular/core';
import { DropdownComponent } from '@wv/design-system/dropdown';
import { SafeSanitisedHtmlPipe, StripHtmlPipe } from '@wv/domains/shared/ui';
import { DynamicFormTooltipDirective } from '../tooltip/dynamic-form-tooltip.directive';
import { FIELD_PARTS, FieldComponent } from './field';
import { ShownFixedDirective } from './shown-fixed.directive';

/** One choice from a list, with or without a search. */
@Component({
  selector: 'wv-form-select-field',
  imports: [
    ...FIELD_PARTS,
    DropdownComponent,
    DynamicFormTooltipDirective,
    SafeSanitisedHtmlPipe,
    ShownFixedDirective,
    StripHtmlPipe,
  ],
  template: `
    <div [class]="props.cssClasses">
      @if (props.tooltips?.length) {
        <p
          class="select-tooltip markup"
          [wvDynamicFormTooltip]="props.tooltips"
          [innerHTML]="props.label | safeSanitisedHtml"
        ></p>
      }
      <wv-ion-dropdown
        class="select"
        valueField="key"
        textField="value"
        autoHeightModal
        [formControl]="formControl"
        [wvShownFixed]="props.disabledVisually"
        [placeholder]="placeholder()"
        [label]="props.label | stripHtml"
        [showLabel]="!props.tooltips?.length"
        [floatingLabel]="props.floatingLabel && !props.tooltips?.length"
        [data]="props.options ?? []"
        [iconField]="iconField()"
        [isSearchEnabled]="props.searchable"
        [optionTextOverflow]="props.optionTextOverflow"
        [size]="size"
        [showOptionsHeader]="!!props.optionsHeader"
        [optionsHeaderText]="props.optionsHeader"
        [offsetY]="0"
        [footer]="hasErrorArea"
        [messages]="messages"
        [wvTestId]="testId"
      />
    </div>
  `,
  styles: `
    .select-tooltip {
      margin: 0 0 var(--spacing-sm);
      color: var(--text-950);
      font: 500 var(--type-sm);
    }
  `,
})
export class SelectFieldComponent extends FieldComponent {
  // Both stay for the life of the field, whatever options a script brings.
  protected readonly placeholder = computed(() => {
    const { placeholder, options, label } = this.props;
    return placeholder || options?.find(({ key }) => !key)?.value || label || '';
  });
  protected readonly iconField = computed(() => {
    if (this.props.isOptionWithFlag) return 'flagIcon';
    return this.props.isOptionWithIcon ? 'iconUrl' : undefined;
  });
}
