import { Component } from '@angular/core';
import { SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { DynamicFormTooltipDirective } from '../tooltip/dynamic-form-tooltip.directive';
import { FieldComponent } from './field';

@Component({
  selector: 'wv-form-paragraph-field',
  imports: [DynamicFormTooltipDirective, SafeSanitisedHtmlPipe],
  template: `
    <p
      class="paragraph-field markup"
      [class]="(props.style ? props.style + '-style ' : '') + props.cssClasses"
      [wvDynamicFormTooltip]="props.tooltips"
      [wvDynamicFormTooltipText]="props.value"
      [isDisabled]="!!props.isFormSubmitting?.()"
      [innerHTML]="$any(props.value) | safeSanitisedHtml"
    ></p>
  `,
  styles: `
    p {
      color: var(--text-700);
      font: 400 var(--type-sm);
    }
    .note-style {
      color: var(--text-500);
      font: 400 var(--type-xs);
    }
  `,
})
export class ParagraphFieldComponent extends FieldComponent {}
