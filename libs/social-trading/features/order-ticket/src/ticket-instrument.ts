import { Component, inject, signal } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { InstrumentNameComponent, MarketSearchComponent } from '@members-area/trading-screens';
import { holdKeyboard } from '@wv/core/util';
import { AdaptivePanelComponent } from '@wv/design-system/adaptive-panel';
import { IconComponent } from '@wv/design-system/icon';
import { SkeletonComponent } from '@wv/design-system/skeleton';
import { type SymbolStoreItem, SymbolsStore } from '@wv/domains/shared/client-trading/data-access';

/** The instrument of the ticket; a press chooses another one. */
@Component({
  selector: 'common-ticket-instrument',
  imports: [
    AdaptivePanelComponent,
    IconComponent,
    InstrumentNameComponent,
    MarketSearchComponent,
    SkeletonComponent,
    TranslocoPipe,
  ],
  template: `
    <button #name type="button" aria-haspopup="dialog" (click)="holdKeyboard(name); isOpen.set(true)">
      <span class="sr-only">{{ 'ticket_instrument' | transloco }}</span>
      @if (symbols.selectedSymbol(); as symbol) {
        <app-instrument-name [symbol]="symbol" [size]="24" />
      } @else {
        <wv-ion-skeleton />
      }
      <wv-ion-icon name="chevron-down" [size]="16" />
    </button>
    <wv-ion-adaptive-panel
      focusOn="input"
      [anchor]="name"
      [autoHeight]="false"
      [label]="'ticket_instrument' | transloco"
      [width]="344"
      [(open)]="isOpen"
    >
      <ng-template><app-market-search (picked)="choose($event)" /></ng-template>
    </wv-ion-adaptive-panel>
  `,
  styles: `
    button {
      display: flex;
      align-items: center;
      gap: var(--spacing-md);
      min-block-size: 40px;
      max-inline-size: 100%;
    }
    wv-ion-skeleton {
      inline-size: 92px;
      block-size: 24px;
    }
    wv-ion-icon {
      color: var(--text-500);
    }
  `,
})
export class TicketInstrumentComponent {
  protected readonly symbols = inject(SymbolsStore);
  protected readonly isOpen = signal(false);
  protected readonly holdKeyboard = holdKeyboard;

  protected choose({ symbolName }: SymbolStoreItem): void {
    this.isOpen.set(false);
    this.symbols.selectSymbol(symbolName);
  }
}
