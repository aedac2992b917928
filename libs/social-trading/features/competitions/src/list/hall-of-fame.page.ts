import { Component, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ListStateComponent, MoneyPipe } from '@wv/domains/shared/ui';
import { PersonComponent, RankComponent } from '@wv/social-trading/ui/people';
import { injectAuthService } from '@wv/tokens/auth';
import { AreaHeadComponent } from './area-head';
import { HallOfFameStore } from './hall-of-fame.store';

/** Those who have won the most. */
@Component({
  selector: 'st-hall-of-fame',
  imports: [AreaHeadComponent, ListStateComponent, MoneyPipe, PersonComponent, RankComponent, TranslocoPipe],
  template: `
    <st-competitions-head />
    <ol>
      @for (each of hall.ranking(); track each.userId) {
        <li>
          <st-rank [rank]="each.rank" />
          <st-person
            [avatar]="each.avatar?.url"
            [country]="each.country"
            [isOwn]="each.userId === client()"
            [line]="'hall_of_fame_podiums' | transloco: { wins: each.wins, podiums: each.podiums }"
            [name]="each.username"
          />
          <span>
            <b class="num">{{ each.earned.amount | money: each.earned.currency : 'short' }}</b>
            <small>{{ 'hall_of_fame_earned' | transloco }}</small>
          </span>
        </li>
      }
    </ol>
    @if (!hall.ranking().length) {
      <wv-list-state empty="hall_of_fame_none" [phase]="hall.phase()" [rows]="7" (refresh)="hall.reload()" />
    }
  `,
  styleUrls: ['./competitions.page.css', './amounts.css', './hall-of-fame.page.css'],
})
export class HallOfFamePage {
  protected readonly client = injectAuthService().clientId;
  protected readonly hall = inject(HallOfFameStore);

  constructor() {
    this.hall.reload();
  }
}
