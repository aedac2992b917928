import { Component, output } from '@angular/core';
import { MarketSearchComponent } from '@members-area/trading-screens';

/** Brings the search of the trading screens along when it is first opened. */
@Component({
  selector: 'app-search-panel',
  imports: [MarketSearchComponent],
  template: '<app-market-search (picked)="picked.emit($event.symbolName)" />',
})
export class SearchPanelComponent {
  readonly picked = output<string>();
}
