import { Component, inject, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { IconComponent } from '@wv/design-system/icon';
import { MarketOpenStateService } from '@wv/domains/shared/client-trading/data-access';
import { MarketHoursPipe } from '../instrument/market-hours.pipe';

/** Marks a market while it sleeps, and says when it opens. */
@Component({
  selector: 'app-market-closed',
  imports: [IconComponent, MarketHoursPipe, TranslocoPipe],
  template: `
    @if (!state().isOpen) {
      @let hours = state() | marketHours;
      @let text = hours.text | transloco: hours;
      <span role="img" [attr.aria-label]="text" [attr.title]="text"><wv-ion-icon name="moon" [size]="12" /></span>
    }
  `,
  styles: `
    :host {
      color: var(--text-500);
    }
  `,
})
export class MarketClosedComponent {
  readonly symbolName = input.required<string>();
  protected readonly state = inject(MarketOpenStateService).getSymbolOpenStatus(this.symbolName);
}
