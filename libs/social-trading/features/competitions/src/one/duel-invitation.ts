import { Component, computed, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { MoneyPipe } from '@wv/domains/shared/ui';
import type { SocialCompetition } from '@wv/social-trading/core/competitions';
import { CardArtComponent } from '../list/card-art';
import { attachCompetitionCardConfig } from '../list/card-configs';

/** Explains what happens to those who look for an opponent. It takes the place of the ranks, which only a duel itself has. */
@Component({
  selector: 'st-duel-invitation',
  imports: [CardArtComponent, MoneyPipe, TranslocoPipe],
  template: `
    <st-card-art [competition]="shown()" />
    <p>{{ 'join_about_match' | transloco: { deposit: (shown().accountSettings.initialDeposit | money: 'USD' : 'short') } }}</p>
  `,
  styles: `
    st-card-art {
      border-radius: var(--radius-xl);
    }
    p {
      margin-block: var(--spacing-xl) 0;
      font: 400 var(--type-sm);
      text-wrap: pretty;
    }
  `,
})
export class DuelInvitationComponent {
  readonly competition = input.required<SocialCompetition>();
  protected readonly shown = computed(() => attachCompetitionCardConfig(this.competition()));
}
