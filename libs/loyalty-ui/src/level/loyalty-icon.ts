import { Component, inject, output } from '@angular/core';
import { RouterLink, RouterLinkActive } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { LoyaltyStore, textOfTier } from '@members-area/data-access-loyalty-program';
import { PATHS } from '@wv/core/config';
import { SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { TierMedalComponent } from '../tier-medal';

/** The client's tier in the header, once it is known. It leads to the loyalty programme. */
@Component({
  selector: 'lp-loyalty-icon-widget',
  imports: [RouterLink, RouterLinkActive, TierMedalComponent, TranslocoPipe],
  template: `
    @if (tier(); as tier) {
      @let label = 'profileNav_loyalty_level' | transloco: { tier: textOf(tier) | transloco };
      <a
        routerLinkActive="active"
        [routerLink]="programme"
        [attr.aria-label]="label"
        [title]="label"
        (click)="clicked.emit(); sidebar.close()"
      >
        <lp-tier-medal [tier]="tier" [size]="24" />
      </a>
    }
  `,
  styles: `
    a {
      display: grid;
      place-items: center;
      inline-size: 40px;
      block-size: 40px;
      border-radius: 50%;
    }
    a:hover,
    a.active {
      background: var(--background-200-alpha);
    }
  `,
})
export class LoyaltyIconWidgetComponent {
  readonly clicked = output();
  protected readonly sidebar = inject(SidebarService);
  protected readonly programme = `/${PATHS.loyalty}`;
  protected readonly textOf = textOfTier;
  protected readonly tier = inject(LoyaltyStore).currentTierName;
}
