import { Component } from '@angular/core';
import { BadgeComponent } from '@wv/design-system/badge';

/** A term of the coin formula, in the colour that its class names: "lightRed". Without one it is plain. */
@Component({
  selector: 'lp-badge',
  imports: [BadgeComponent],
  template: '<wv-ion-badge class="num" shape="rectangle" [size]="24"><ng-content /></wv-ion-badge>',
  styleUrl: './term-badge.css',
})
export class LPBadgeComponent {}
