import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { IconComponent } from '@wv/design-system/icon';
import type { MarketOpenState } from '@wv/domains/shared/client-trading/data-access';
import { MarketHoursPipe } from '../instrument/market-hours.pipe';

/** Marks a market that sleeps, and says when it opens. */
@Component({
  selector: 'app-market-closed',
  imports: [IconComponent, MarketHoursPipe, TranslocoPipe],
  template: `
    @let hours = state() | marketHours;
    @let text = hours.text | transloco: hours;
    <span role="img" [attr.aria-label]="text" [attr.title]="text"><wv-ion-icon name="moon" [size]="12" /></span>
  `,
  styles: `
    :host {
      color: var(--text-500);
    }
  `,
})
export class MarketClosedComponent {
  readonly state = input.required<MarketOpenState>();
}
