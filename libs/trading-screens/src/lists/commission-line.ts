import { Component, inject, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { MoneyPipe } from '@wv/domains/shared/ui';
import { UserStore } from '@wv/domains/shared/user';

/** Names the commission that a dialog's result contains, or says that it doesn't. */
@Component({
  selector: 'app-commission-line',
  imports: [MoneyPipe, TranslocoPipe],
  template: `
    @if (amount() === null) {
      <p>{{ 'commission_not_included' | transloco }}</p>
    } @else if (amount()) {
      <p class="result">
        {{ 'list_commission' | transloco }}
        <span class="num">{{
          amount() | money: user.accountCurrencyInfo().code : user.accountCurrencyDecimalDigits() : true
        }}</span>
      </p>
    }
  `,
  styleUrl: './dialog.css',
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class CommissionLineComponent {
  readonly amount = input.required<number | null | undefined>();
  protected readonly user = inject(UserStore);
}
