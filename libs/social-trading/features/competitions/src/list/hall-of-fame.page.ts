import { Component, inject } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { TranslocoPipe } from '@jsverse/transloco';
import { ListStateComponent, MoneyPipe } from '@wv/domains/shared/ui';
import { SocialCompetitionService } from '@wv/social-trading/core/competitions';
import { PersonComponent, RankComponent } from '@wv/social-trading/ui/people';
import { injectAuthService } from '@wv/tokens/auth';
import { map } from 'rxjs';
import { AreaHeadComponent } from './area-head';

/** Those who have won the most. */
@Component({
  selector: 'st-hall-of-fame',
  imports: [AreaHeadComponent, ListStateComponent, MoneyPipe, PersonComponent, RankComponent, TranslocoPipe],
  template: `
    <st-competitions-head />
    @let famous = hall.hasValue() ? hall.value() : [];
    <ol>
      @for (each of famous; track each.userId) {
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
            <b class="num">{{ each.earned.amount | money: each.earned.currency : 0 }}</b>
            <small>{{ 'hall_of_fame_earned' | transloco }}</small>
          </span>
        </li>
      }
    </ol>
    @if (!famous.length) {
      <wv-list-state
        empty="hall_of_fame_none"
        [phase]="hall.error() ? 'failed' : hall.hasValue() ? 'loaded' : 'loading'"
        [rows]="7"
        (refresh)="hall.reload()"
      />
    }
  `,
  styleUrls: ['./competitions.page.css', './hall-of-fame.page.css'],
})
export class HallOfFamePage {
  protected readonly client = injectAuthService().clientId;
  private readonly api = inject(SocialCompetitionService);
  protected readonly hall = rxResource({ stream: () => this.api.getHof().pipe(map(({ data }) => data)) });
}
