import { Component, booleanAttribute, input } from '@angular/core';
import { PercentComponent, SymbolIconComponent } from '@wv/domains/shared/ui';
import type { SymbolStoreItem } from '@wv/domains/shared/client-trading/data-access';
import { MarketDescriptionPipe } from './market-description.pipe';

/** An instrument by its picture and names, with its change of the day unless it is compact. */
@Component({
  selector: 'wv-symbol-details-header',
  imports: [MarketDescriptionPipe, PercentComponent, SymbolIconComponent],
  template: `
    @let market = instrument();
    <wv-symbol-icon
      [size]="size()"
      [symbolName]="market.symbolName"
      [iconURL]="market.iconURL"
      [iconDarkURL]="market.iconDarkURL"
    />
    <span>
      <strong>{{ market.symbolDisplayName }}</strong>
      @if (!compact()) {
        <wv-percent [value]="market.priceChange()" />
      }
      @if (hasDescription()) {
        <small>{{ market | marketDescription }}</small>
      }
    </span>
  `,
  styleUrl: './symbol-details-header.css',
})
export class SymbolDetailsHeaderComponent {
  readonly instrument = input.required<SymbolStoreItem>();
  readonly compact = input(false, { transform: booleanAttribute });
  /** Of the picture, in px. */
  readonly size = input(28);
  readonly hasDescription = input(true);
}
