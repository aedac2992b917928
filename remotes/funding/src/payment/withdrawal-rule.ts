import { Component, computed, inject, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { InfoService } from '@members-area/data-access-account-management';
import { PATHS } from '@wv/core/config';
import { UserStore, ValidationStatus } from '@wv/domains/shared/user';

/** Nobody should learn only after paying in that the money can't come out yet. */
@Component({
  selector: 'fun-withdrawal-rule',
  imports: [RouterLink, TranslocoPipe],
  providers: [InfoService],
  template: `
    @if (status() === statuses.Rejected) {
      <p>
        {{ 'rejected_no_withdrawals' | transloco }} <a [href]="'mailto:' + supportEmail()">{{ supportEmail() }}</a>
      </p>
    } @else if (status() && status() !== statuses.Validated) {
      <p>
        {{ (isAtOnce() ? 'funding.withdrawal_rule' : 'funding.withdrawal_rule_later') | transloco }}
        @if (status() !== statuses.Started) {
          <a [routerLink]="verification">{{ 'funding.withdrawal_rule_verify' | transloco }}</a>
        }
      </p>
    }
  `,
  styles: `
    :host:empty {
      display: none;
    }
    p {
      color: var(--text-700);
      font: 400 var(--type-sm);
    }
    a {
      color: var(--text-brand);
      font-weight: 600;
    }
  `,
})
export class WithdrawalRuleComponent {
  /** Whether the money is there as soon as it is paid in. */
  readonly isAtOnce = input(false);
  private readonly user = inject(UserStore);
  protected readonly verification = `/${PATHS.profileValidate}`;
  protected readonly statuses = ValidationStatus;
  private readonly info = inject(InfoService);
  protected readonly supportEmail = computed(() => this.info.getSupportEmail());
  protected readonly status = computed(() => this.user.validationState()?.status);
}
