import { Component, input } from '@angular/core';
import { BadgeComponent, type BadgeTone } from '@wv/design-system/badge';

/** How far a client's verification or one of their documents has got, by the gateway's words. */
const TONES: Partial<Record<string, BadgeTone>> = {
  Started: 'warning',
  Received: 'warning',
  NotStarted: 'bad',
  Rejected: 'bad',
  WaitingForClarification: 'warning',
  Clarify: 'warning',
  Validated: 'good',
};

/** Colours the text inside it. */
@Component({
  selector: 'app-verification-status-badge',
  imports: [BadgeComponent],
  template: '<wv-ion-badge shape="rectangle" [size]="20" [tone]="tones[verificationStatus()]"><ng-content /></wv-ion-badge>',
})
export class VerificationStatusBadgeComponent {
  readonly verificationStatus = input.required<string>();
  protected readonly tones = TONES;
}
