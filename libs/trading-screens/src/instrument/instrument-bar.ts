import { Component, computed, inject, input, model, signal } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { AdaptivePanelComponent } from '@wv/design-system/adaptive-panel';
import { BreakpointsService } from '@wv/design-system/breakpoints';
import { IconComponent } from '@wv/design-system/icon';
import type { SymbolStoreItem } from '@wv/domains/shared/client-trading/data-access';
import { ChartToolsComponent } from '../chart/chart-tools';
import { ResolutionsComponent } from '../chart/resolutions';
import { PriceTextPipe } from '../figures/price-text.pipe';
import { writeSpread } from '../figures/spread';
import { TradeDialogs } from '../positions/trade-dialogs';
import { StarComponent } from '../watchlist/star';
import { InstrumentFactsComponent } from './instrument-facts';
import { SymbolDetailsHeaderComponent } from './symbol-details-header';

/** Stands over the chart on desktop: the instrument with its day, and the chart's tools. Its name leads to the facts. */
@Component({
  selector: 'app-instrument-bar',
  imports: [
    AdaptivePanelComponent,
    ChartToolsComponent,
    IconComponent,
    InstrumentFactsComponent,
    PriceTextPipe,
    ResolutionsComponent,
    StarComponent,
    SymbolDetailsHeaderComponent,
    TranslocoPipe,
  ],
  templateUrl: './instrument-bar.html',
  styleUrl: './instrument-bar.css',
})
export class InstrumentBarComponent {
  readonly instrument = input.required<SymbolStoreItem>();
  readonly isWide = model(false);
  protected readonly dialogs = inject(TradeDialogs);
  protected readonly isSmall = inject(BreakpointsService).isSmallDesktop;
  protected readonly isOpen = signal(false);
  protected readonly spread = computed(() => writeSpread(this.instrument()));
}
