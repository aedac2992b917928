import { Component, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ListStateComponent } from '@wv/domains/shared/ui';
import { FeaturedProductCarouselComponent } from './featured-product-carousel';
import { OffersStore } from './offers.store';

/** What the broker offers the client now. */
@Component({
  selector: 'app-offers',
  imports: [FeaturedProductCarouselComponent, ListStateComponent, TranslocoPipe],
  template: `
    <h1>{{ 'offers_title' | transloco }}</h1>
    @if (store.featuredProductCards().length) {
      <app-featured-product-carousel [featuredProductCards]="store.featuredProductCards()" />
    } @else {
      <wv-list-state empty="offers_none" [rows]="1" [phase]="store.phase()" (refresh)="store.load()" />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--spacing-xl);
      padding: var(--spacing-3xl) max(var(--gutter), (100% - var(--content-max)) / 2);
    }
    h1 {
      font: 600 var(--type-2xl);
    }
    wv-list-state {
      --list-row-size: 208px;
      --list-row-radius: var(--radius-3xl);
      padding-inline: 0;
    }
  `,
})
export class OffersPage {
  protected readonly store = inject(OffersStore);

  constructor() {
    this.store.load();
  }
}
