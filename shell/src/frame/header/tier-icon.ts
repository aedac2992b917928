import { Component } from '@angular/core';
import { LoyaltyIconWidgetComponent } from '@members-area/loyalty-ui';

/** The client's tier in the loyalty programme, in a file of its own: the header is there before it. */
@Component({
  selector: 'app-tier-icon',
  imports: [LoyaltyIconWidgetComponent],
  template: '<lp-loyalty-icon-widget />',
})
export class TierIconComponent {}
