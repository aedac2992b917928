import { Component } from '@angular/core';
import { RadioGroupComponent } from '@wv/design-system/radio';
import { SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { DynamicFormTooltipDirective } from '../tooltip/dynamic-form-tooltip.directive';
import { FIELD_PARTS, FieldComponent } from './field';
import { MetatraderVersionComponent } from './metatrader-version';

/** The trading platform, chosen by its picture. */
@Component({
  imports: [...FIELD_PARTS, DynamicFormTooltipDirective, MetatraderVersionComponent, RadioGroupComponent, SafeSanitisedHtmlPipe],
  template: `
    <div [class]="props.cssClasses">
      @if (props.label) {
        <p
          class="metatrader-radio-label markup"
          [id]="id"
          [wvDynamicFormTooltip]="props.tooltips"
          [innerHTML]="props.label | safeSanitisedHtml"
        ></p>
      }
      <wv-ion-radio-group
        [name]="name"
        [formControl]="formControl"
        [footer]="false"
        [attr.aria-labelledby]="id"
        [wvTestId]="testId"
      >
        <div class="radio-select-container">
          @for (option of props.options; track option.key) {
            <wv-metatrader-version [value]="option.key">{{ option.value }}</wv-metatrader-version>
          }
        </div>
      </wv-ion-radio-group>
    </div>
  `,
  styles: `
    .metatrader-radio-label {
      margin: 0 0 var(--spacing-lg);
      color: var(--text-1000);
      font: 600 var(--type-md);
    }
    .radio-select-container {
      display: grid;
      grid-auto-columns: 1fr;
      grid-auto-flow: column;
      gap: var(--spacing-lg);
    }
  `,
})
export class RadioWithImageFieldComponent extends FieldComponent {}
