import { Component, type Signal, computed, signal } from '@angular/core';
import { IconComponent } from '@wv/design-system/icon';
import { TooltipDirective } from '@wv/design-system/tooltip';
import { SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { TooltipIcon } from '../description/form-description';

export interface TooltipInfo {
  title?: string;
  subtitle: string;
  /** The words themselves, with their markup. */
  elementText: string;
  icon?: string;
}

const icons = new Map<string | undefined, string | null>([
  [TooltipIcon.Alert, 'circle-alert'],
  [TooltipIcon.Info, 'info'],
  [TooltipIcon.Empty, null],
]);

/** Words in a text of the gateway that explain themselves. */
@Component({
  imports: [IconComponent, SafeSanitisedHtmlPipe, TooltipDirective],
  template: `
    <span
      class="text-with-tooltip"
      role="button"
      tabindex="0"
      wvIonTooltip
      [class.disabled]="isDisabled()"
      [content]="explanation"
      [options]="options"
      [isDisabled]="isDisabled()"
      ><span class="tooltip-text markup" [innerHTML]="tooltipInfo().elementText | safeSanitisedHtml"></span>
      @if (icon(); as name) {
        <wv-ion-icon class="info-image" [name]="name" [size]="16" />
      }
    </span>
    <ng-template #explanation>
      <div class="tooltip-body">
        @if (tooltipInfo().title) {
          <div class="tooltip-title markup" [innerHTML]="tooltipInfo().title"></div>
        }
        <div class="tooltip-subtitle markup" [innerHTML]="tooltipInfo().subtitle"></div>
      </div>
    </ng-template>
  `,
  styleUrl: './dynamic-form-tooltip.css',
})
export class DynamicFormTooltipComponent {
  readonly tooltipInfo = signal<TooltipInfo>({ subtitle: '', elementText: '' });
  /** The directive's own signal, so that all words of a text follow it. */
  isDisabled: Signal<boolean> = signal(false);
  protected readonly options = { position: 'bottom', withArrow: true } as const;
  protected readonly icon = computed(() => {
    const { icon } = this.tooltipInfo();
    return icons.has(icon) ? icons.get(icon) : 'circle-question-mark';
  });
}
