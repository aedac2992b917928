import { Component, computed, inject, input } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { IconComponent } from '@wv/design-system/icon';
import type { Strategy } from './strategy';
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

  protected toggle(press: Event): void {
    press.stopPropagation();
    const strategy = this.strategy();
    void this.watchlist.mark(strategy.id, !this.watchlist.has(strategy));
  }
}
