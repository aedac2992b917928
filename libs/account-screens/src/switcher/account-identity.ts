import { Component, inject, input } from '@angular/core';
import { TranslocoPipe, TranslocoService } from '@jsverse/transloco';
import type { SwitcherAccount } from '@members-area/data-access-account-management';
import { AccountPlanPipe, ListedPipe, commaIn } from '@wv/domains/shared/ui';

/** What identifies an account: #50128841, Standard, MT5 */
@Component({
  selector: 'app-account-identity',
  imports: [AccountPlanPipe, ListedPipe, TranslocoPipe],
  template: `
    @let account = this.account();
    <span class="num">#{{ account.tradingAccountId }}</span
    >{{ comma }}{{ [account.plan | accountPlan | transloco, account.platformType] | listed }}
  `,
  styles: `
    :host {
      color: var(--text-500);
      font: 400 var(--type-xs);
    }
  `,
})
export class AccountIdentityComponent {
  readonly account = input.required<SwitcherAccount>();
  protected readonly comma = commaIn(inject(TranslocoService).getActiveLang());
}
