import { Component, input } from '@angular/core';
import { BadgeComponent, type BadgeTone } from '@wv/design-system/badge';

/** By the gateway's names for the looks of a badge. */
const TONES = {
  'wv-webinars-badge-warning': 'warning',
  'wv-webinars-badge-danger': 'bad',
  'wv-webinars-badge-info': 'brand',
  'wv-webinars-badge-success': 'good',
} as const satisfies Record<string, BadgeTone>;
export type EducationBadgeType = keyof typeof TONES;

@Component({
  selector: 'app-education-badge',
  imports: [BadgeComponent],
  template: '<wv-ion-badge shape="rectangle" [size]="size()" [tone]="tones[type()]"><ng-content /></wv-ion-badge>',
})
export class EducationBadgeComponent {
  readonly type = input.required<EducationBadgeType>();
  readonly size = input.required<16 | 20 | 24 | 28>();
  protected readonly tones = TONES;
}
