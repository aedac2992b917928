import { Component, computed, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { PATHS } from '@wv/core/config';
import { UserStore, ValidationStatus } from '@wv/domains/shared/user';

/** Nobody should learn only after paying in that the money can't come out yet. */
@Component({
  selector: 'fun-withdrawal-rule',
  imports: [RouterLink, TranslocoPipe],
  template: `
    @if (isUnverified()) {
      <p>
        {{ 'funding.withdrawal_rule' | transloco }}
        <a [routerLink]="verification">{{ 'funding.withdrawal_rule_verify' | transloco }}</a>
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
  `,
})
export class WithdrawalRuleComponent {
  private readonly user = inject(UserStore);
  protected readonly verification = `/${PATHS.profileValidate}`;
  protected readonly isUnverified = computed(() => {
    const status = this.user.validationState()?.status;
    return !!status && status !== ValidationStatus.Validated;
  });
}
