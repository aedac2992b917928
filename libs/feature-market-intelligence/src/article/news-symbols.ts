import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { Router } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { NewsSymbolsService } from '@members-area/data-access-market-intelligence';
import { PATHS } from '@wv/core/config';
import { SymbolIconComponent } from '@wv/domains/shared/ui';

/** What fits beside the sentiment. */
const MOST_ICONS = 4;

/** The instruments of a news item that the client can trade; each leads to its chart. */
@Component({
  selector: 'wv-news-symbols',
  imports: [SymbolIconComponent, TranslocoPipe],
  template: `
    @for (symbol of shownSymbols(); track symbol.symbolName) {
      <button
        type="button"
        class="finger-target"
        [title]="symbol.symbolDisplayName"
        (click)="onSymbolClick($event, symbol.symbolName)"
      >
        <wv-symbol-icon
          size="24"
          [symbolName]="symbol.symbolName"
          [iconURL]="symbol.iconURL"
          [iconDarkURL]="symbol.iconDarkURL"
        />
      </button>
    }
    @if (remainingSymbolsCount(); as count) {
      <button
        class="rest num finger-target"
        type="button"
        [attr.aria-label]="'market_intelligence_news_moreMarkets' | transloco: { count }"
        (click)="onShowRemainingSymbolsClick($event)"
      >
        +{{ count }}
      </button>
    }
  `,
  styleUrl: './news-symbols.css',
})
export class NewsSymbolsComponent {
  /** As the news name them. */
  readonly symbols = input.required<readonly string[]>();
  private readonly instruments = inject(NewsSymbolsService);
  private readonly router = inject(Router);
  private readonly isWhole = linkedSignal({ source: this.symbols, computation: () => false });
  private readonly known = computed(() => [
    ...new Set(this.symbols().flatMap((name) => this.instruments.findSymbol(name) ?? [])),
  ]);

  protected readonly shownSymbols = computed(() => (this.isWhole() ? this.known() : this.known().slice(0, MOST_ICONS)));
  protected readonly remainingSymbolsCount = computed(() => this.known().length - this.shownSymbols().length);

  protected onSymbolClick(event: Event, symbolName: string): void {
    event.stopPropagation();
    void this.router.navigate(['/', PATHS.trades, symbolName]);
  }

  protected onShowRemainingSymbolsClick(event: Event): void {
    event.stopPropagation();
    this.isWhole.set(true);
  }
}
