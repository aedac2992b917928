import { Component, computed, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { PANEL_PATHS } from '@wv/core/config';
import { ButtonComponent } from '@wv/design-system/button';
import { ListStateComponent, keepFailure } from '@wv/domains/shared/ui';
import { PanelPageDirective } from '@wv/domains/shared/ui-features/sidebar';
import { EligibilityFlag, EligibilityStore } from '@wv/domains/shared/user';
import { BonusCardComponent } from './bonus-card';
import { FeaturedProductCarouselComponent } from './featured-product-carousel';
import { OffersStore } from './offers.store';
import { VpsCardComponent } from './vps-card';

/** What the broker offers the client now. */
@Component({
  selector: 'app-offers',
  imports: [
    BonusCardComponent,
    ButtonComponent,
    FeaturedProductCarouselComponent,
    ListStateComponent,
    PanelPageDirective,
    TranslocoPipe,
    VpsCardComponent,
  ],
  template: `
    <app-featured-product-carousel [featuredProductCards]="store.featuredProductCards()" [isLoading]="shown() === 'loading'">
      <h1>{{ 'offers_title' | transloco }}</h1>
    </app-featured-product-carousel>
    @if (!store.featuredProductCards().length && shown() !== 'loading') {
      <wv-list-state empty="offers_none" [phase]="store.phase()" (refresh)="store.load()" />
    }
    <!-- Cards of unknown height are coming above it. -->
    <div class="cards" [style.visibility]="shown() === 'loading' ? 'hidden' : null">
      @if (hasServers()) {
        <wv-vps-card type="premium">
          <button wvIonButton type="button" size="48" buttonHierarchy="border" [wvPanelPage]="server">
            {{ 'vps_open' | transloco }}
          </button>
        </wv-vps-card>
      }
      <app-bonus-card />
    </div>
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
    .cards {
      display: grid;
      gap: var(--spacing-xl);
    }
    /* A text with markup comes a moment later, and would move the buttons. */
    .cards:has(.markup:empty) {
      visibility: hidden;
    }

    @media (width <= 64em) {
      .cards button {
        inline-size: 100%;
      }
    }
    @media (width > 64em) {
      .cards {
        grid-template-columns: 1fr 1fr;
      }
    }
  `,
})
export class OffersPage {
  private readonly eligibility = inject(EligibilityStore);
  protected readonly store = inject(OffersStore);
  protected readonly shown = keepFailure(this.store.phase);
  protected readonly server = PANEL_PATHS.vps;
  protected readonly hasServers = computed(() => this.eligibility.isEligibleFor(EligibilityFlag.Vps));

  constructor() {
    this.store.load();
  }
}
