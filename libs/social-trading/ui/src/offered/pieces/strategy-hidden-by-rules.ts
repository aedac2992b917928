import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { IconComponent } from '@wv/design-system/icon';
import { TooltipDirective } from '@wv/design-system/tooltip';

/** Marks a strategy that the list hides because it does not meet its rules at the moment. */
@Component({
  selector: 'common-strategy-hidden-by-rules',
  imports: [IconComponent, TooltipDirective, TranslocoPipe],
  template: `
    @if (strategy()?.isHiddenByRules) {
      <span
        wvIonTooltip
        tabindex="0"
        role="img"
        [attr.aria-label]="'strategy_hidden_by_rules' | transloco"
        [content]="'strategy_hidden_by_rules' | transloco"
      >
        <wv-ion-icon name="eye-off" [size]="16" />
      </span>
    }
  `,
  styles: 'span { color: var(--warning); }',
})
export class StrategyHiddenByRulesComponent {
  readonly strategy = input<{ isHiddenByRules?: boolean }>();
}
