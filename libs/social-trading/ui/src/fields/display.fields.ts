import { Component } from '@angular/core';
import { SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { Field } from './field';
import { TooltipComponent } from '../pieces/tooltip';

interface LabelProps {
  title: string;
  titleClass?: string;
  tooltip?: { enabled?: boolean; text?: string; click?: () => void };
}

/** A title between fields. */
@Component({
  selector: 'common-form-label',
  imports: [SafeSanitisedHtmlPipe, TooltipComponent],
  template: `
    <div [class]="field.className || 'text-primary dark:text-white'">
      <p
        class="markup"
        [class]="props.titleClass ?? 'font-medium'"
        [innerHTML]="text(props.title) | safeSanitisedHtml"
        [attr.data-test]="props.title"
      ></p>
      @if (props.tooltip?.enabled) {
        @defer (on immediate) {
          <common-tooltip [message]="props.tooltip?.text ?? ''" (activate)="props.tooltip?.click?.()" />
        }
      }
    </div>
  `,
  styles: `
    div {
      display: flex;
      align-items: center;
      gap: var(--spacing-xs);
    }
    .font-medium {
      font: 500 var(--type-sm);
    }
    /* A paragraph, not a title. */
    .font-normal {
      color: var(--text-500);
      font: 400 var(--type-sm);
    }
  `,
})
export class LabelField extends Field<LabelProps> {}
