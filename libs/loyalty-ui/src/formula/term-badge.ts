import { Component, input } from '@angular/core';
import { BadgeComponent } from '@wv/design-system/badge';
import type { FormulaTerm } from './coin-formula';

/** A term of the coin formula. It has the same colour everywhere. */
@Component({
  selector: 'lp-badge',
  imports: [BadgeComponent],
  template: '<wv-ion-badge class="num" shape="rectangle" [size]="24"><ng-content /></wv-ion-badge>',
  styleUrl: './term-badge.css',
  host: { '[class]': 'term()' },
})
export class LPBadgeComponent {
  readonly term = input.required<FormulaTerm | 'coins'>();
}
