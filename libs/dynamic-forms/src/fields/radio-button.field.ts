import { Component } from '@angular/core';
import { RadioButtonComponent, RadioGroupComponent } from '@wv/design-system/radio';
import { SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { DynamicFormTooltipDirective } from '../tooltip/dynamic-form-tooltip.directive';
import { FIELD_PARTS, FieldComponent } from './field';

/** One choice as buttons, two in a row. */
@Component({
  imports: [...FIELD_PARTS, DynamicFormTooltipDirective, RadioButtonComponent, RadioGroupComponent, SafeSanitisedHtmlPipe],
  template: `
    <div class="radio-button-container" [class]="classes">
      @if (props.label) {
        <div
          class="label markup"
          [id]="id"
          [wvDynamicFormTooltip]="props.tooltips"
          [innerHTML]="props.label | safeSanitisedHtml"
        ></div>
      }
      <wv-ion-radio-group
        checkedButtonHierarchy="black"
        [name]="name"
        [size]="sizeOr('40')"
        [formControl]="formControl"
        [footer]="false"
        [attr.aria-labelledby]="id"
        [wvTestId]="testId"
      >
        <div class="buttons">
          @for (option of props.options; track option.key) {
            <wv-ion-radio-button [value]="option.key">{{ option.value }}</wv-ion-radio-button>
          }
        </div>
      </wv-ion-radio-group>
    </div>
  `,
  styles: `
    .label {
      margin-block-end: var(--spacing-md);
      color: var(--text-950);
      font: 500 var(--type-sm);
    }
    .buttons {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: var(--spacing-md);
    }
  `,
})
export class RadioButtonFieldComponent extends FieldComponent {
  protected get classes(): string {
    const { style, cssClasses } = this.props;
    return `${style ? `${style}-style ` : ''}${cssClasses}`;
  }
}
