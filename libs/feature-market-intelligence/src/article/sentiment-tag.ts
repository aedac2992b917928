import { Component, computed, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { BadgeComponent } from '@wv/design-system/badge';
import { IconComponent } from '@wv/design-system/icon';

const SENTIMENTS: Record<string, { text: string; icon?: string }> = {
  bullish: { text: 'market_intelligence_analysis_bullish', icon: 'arrow-up-right' },
  bearish: { text: 'market_intelligence_analysis_bearish', icon: 'arrow-down-right' },
  neutral: { text: 'market_intelligence_analysis_neutral' },
};

/** Which way the writer sees the market go. */
@Component({
  selector: 'wv-sentiment-tag',
  imports: [BadgeComponent, IconComponent, TranslocoPipe],
  template: `
    <wv-ion-badge shape="pill" [size]="20" [class]="sentiment()">
      @if (look(); as look) {
        @if (look.icon) {
          <wv-ion-icon [name]="look.icon" [size]="12" />
        }
        {{ look.text | transloco }}
      }
    </wv-ion-badge>
  `,
  styles: `
    :host {
      display: inline-flex;
    }
    wv-ion-badge {
      --wv-ion-badge-background-color: var(--background-200-alpha);
    }
    /* Opaque: the row below it may be tinted. */
    .bullish {
      --wv-ion-badge-color: var(--price-positive);
      --wv-ion-badge-background-color: color-mix(in srgb, var(--price-positive) 12%, var(--background-0));
    }
    .bearish {
      --wv-ion-badge-color: var(--price-negative);
      --wv-ion-badge-background-color: color-mix(in srgb, var(--price-negative) 12%, var(--background-0));
    }
  `,
})
export class SentimentTagComponent {
  /** "bullish", "bearish" or "neutral". */
  readonly sentiment = input.required<string>();
  protected readonly look = computed(() => SENTIMENTS[this.sentiment()]);
}
