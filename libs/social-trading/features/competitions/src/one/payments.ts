import { Component, computed, inject, input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslocoPipe } from '@jsverse/transloco';
import { keepLast } from '@wv/domains/shared/data-access';
import { ListStateComponent, MomentPipe, MoneyPipe } from '@wv/domains/shared/ui';
import { type SocialCompetition, SocialCompetitionService } from '@wv/social-trading/core/competitions';
import { CompetitionsLiveSocket } from '@wv/social-trading/core/live-competitions';
import { PersonComponent } from '@wv/social-trading/ui/people';
import { filter, map } from 'rxjs';

/** Who has paid into the prize pool, the latest first. */
@Component({
  selector: 'st-payments',
  imports: [ListStateComponent, MomentPipe, MoneyPipe, PersonComponent, TranslocoPipe],
  template: `
    <ul>
      @for (payment of list(); track payment.id) {
        <li>
          <st-person
            [avatar]="payment.avatar?.url"
            [line]="(payment.reason === 'rebuy' ? 'payments_rebuy' : 'payments_join') | transloco"
            [name]="payment.username"
            [size]="32"
          />
          <span>
            <b class="num">{{ payment.amount.amount | money: payment.amount.currency }}</b>
            <small class="num">{{ payment.paidAt | moment }}</small>
          </span>
        </li>
      }
    </ul>
    @if (!list().length) {
      <wv-list-state empty="payments_none" [phase]="payments.phase()" (refresh)="payments.reload()" />
    }
  `,
  styleUrl: '../list/amounts.css',
  styles: `
    li + li {
      border-block-start: 1px solid var(--borders-100);
    }
  `,
})
export class PaymentsComponent {
  readonly competition = input.required<SocialCompetition>();
  private readonly api = inject(SocialCompetitionService);
  private readonly id = computed(() => this.competition().id);
  protected readonly payments = keepLast({
    params: () => this.id(),
    stream: ({ params: id }) => this.api.getPaymentsById(id).pipe(map(({ data }) => data)),
  });
  protected readonly list = computed(() => this.payments.value() ?? []);

  constructor() {
    inject(CompetitionsLiveSocket)
      .messages$.pipe(
        filter(({ event, data }) => event === 'COMPETITION_PAYMENT' && Object(data).competitionId === this.id()),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.payments.reload());
  }
}
