import { Component, input } from '@angular/core';

/** What the badge is about; each tone is a pair of tokens. */
export type BadgeTone = 'real' | 'demo' | 'quiet' | 'brand' | 'good' | 'warning' | 'bad' | 'buy' | 'sell';

/** A short label chip. Without a tone, the page colours it through the `--wv-ion-badge-*` properties. */
@Component({
  selector: 'wv-ion-badge',
  template: '<ng-content />',
  styleUrl: './badge.css',
  host: { '[class]': '`size-${size()} ${shape()} ${tone() ?? ""}`' },
})
export class BadgeComponent {
  readonly size = input<16 | 20 | 24 | 28>(16);
  readonly shape = input<'pill' | 'rectangle'>('pill');
  readonly tone = input<BadgeTone>();
}
