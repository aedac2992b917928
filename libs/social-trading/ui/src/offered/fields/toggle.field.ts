import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { ToggleComponent } from '@wv/design-system/toggle';
import { TooltipComponent } from '../../pieces/tooltip';
import { Field } from '../../fields/field';

interface ToggleProps {
  containerClass?: string;
  labelClass?: string;
  tooltip?: { enabled?: boolean; text?: string; className?: string; onClick?: () => void };
}

/** A switch at the end of its label's line. */
@Component({
  selector: 'common-form-toggle',
  imports: [ReactiveFormsModule, ToggleComponent, TooltipComponent],
  template: `
    <div class="flex items-start" [class]="props.containerClass">
      <span class="label" [class]="props.labelClass">{{ text(props.label, false) }}</span>
      @if (props.tooltip; as tooltip) {
        @if (tooltip.enabled) {
          @defer (on immediate) {
            <common-tooltip [class]="tooltip.className" [message]="tooltip.text ?? ''" (activate)="tooltip.onClick?.()" />
          }
        }
      }
      <wv-ion-toggle [formControl]="formControl" [aria-label]="text(props.label, false)" />
    </div>
  `,
  styles: `
    div {
      display: flex;
      align-items: center;
      gap: var(--spacing-md);
    }
    .label {
      flex: 1;
      font-weight: 500;
    }
  `,
})
export class ToggleField extends Field<ToggleProps> {}
