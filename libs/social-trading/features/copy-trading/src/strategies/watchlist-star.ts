import { Component, computed, inject, input } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { injectDispatch } from '@ngrx/signals/events';
import { IconComponent } from '@wv/design-system/icon';
import type { Strategy } from './strategy';
import { strategyEvents } from './strategy.events';
import { WatchlistStore } from './watchlist.store';

/** Marks a strategy to be found again. */
@Component({
  selector: 'st-watchlist-star',
  imports: [IconComponent],
  template: `
    <button
      type="button"
      class="finger-target"
      [attr.aria-label]="label()"
      [attr.aria-pressed]="watchlist.has(strategy())"
      (click)="toggle($event)"
    >
      <wv-ion-icon name="star" [size]="18" />
    </button>
  `,
  styleUrl: './watchlist-star.css',
})
export class WatchlistStarComponent {
  readonly strategy = input.required<Pick<Strategy, 'id' | 'name' | 'isInWatchlist'>>();
  protected readonly watchlist = inject(WatchlistStore);
  private readonly texts = inject(TranslocoService);
  protected readonly label = computed(() => this.texts.translate<string>('strategy_mark', { name: this.strategy().name }));
  private readonly send = injectDispatch(strategyEvents);

  protected toggle(press: Event): void {
    press.stopPropagation();
    const strategy = this.strategy();
    this.send.initAddToWatchlist({ addToWatchlist: !this.watchlist.has(strategy), strategy });
  }
}
