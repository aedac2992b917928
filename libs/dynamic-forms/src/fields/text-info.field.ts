import { Component } from '@angular/core';
import { SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { FieldComponent } from './field';

/** A question and its answer, only to be read. */
@Component({
  selector: 'wv-form-text-info-field',
  imports: [SafeSanitisedHtmlPipe],
  template: `
    <div [class]="props.cssClasses" [id]="name">
      <div class="question markup" [innerHTML]="props.label"></div>
      <div class="answer markup" [innerHTML]="$any(props.value) | safeSanitisedHtml"></div>
    </div>
  `,
  styles: `
    .rba-completed {
      padding-block-start: var(--spacing-md);
    }
    .question {
      color: var(--text-500);
      font: 400 var(--type-sm);
    }
    .answer {
      color: var(--text-1000);
      font: 600 var(--type-sm);
    }
  `,
})
export class TextInfoFieldComponent extends FieldComponent {}
