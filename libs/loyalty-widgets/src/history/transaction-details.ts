import { Component, computed, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { WvcValueFormatPipe } from '@members-area/loyalty-ui';
import { ModalCloseButtonComponent, ModalHeaderDirective } from '@wv/design-system/modal';
import { DatePipe } from '@wv/domains/shared/ui';
import { TransactionBadgeComponent } from './transaction-badge';
import { type ShownTransaction, describeTransaction, ticketOf } from './transaction-texts';
import { TransactionValueComponent } from './transaction-value';

/** Everything about one coin transaction, in a sheet. */
@Component({
  selector: 'lp-transaction-details',
  imports: [
    DatePipe,
    ModalCloseButtonComponent,
    ModalHeaderDirective,
    TransactionBadgeComponent,
    TransactionValueComponent,
    TranslocoPipe,
    WvcValueFormatPipe,
  ],
  template: `
    <wv-ion-modal-close-button />
    <h2 wvIonModalHeader>{{ text().key | transloco: text().params }}</h2>
    <dl>
      @if (transaction().tradingAccountId; as account) {
        <div>
          <dt>{{ 'velto_home_transactionHistory_tradingAccount' | transloco }}</dt>
          <dd class="num">{{ account }}</dd>
        </div>
      }
      @if (ticket(); as ticket) {
        <div>
          <dt>{{ 'loyalty_ticket' | transloco }}</dt>
          <dd class="num">{{ ticket }}</dd>
        </div>
      }
      <div>
        <dt>{{ 'velto_home_transactionHistory_type' | transloco }}</dt>
        <dd><lp-transaction-type-badge [type]="transaction().type" /></dd>
      </div>
      <div>
        <dt>{{ 'velto_home_transactionHistory_WVC' | transloco }}</dt>
        <dd>
          <lp-transaction-value
            [value]="transaction().totalWVCs"
            [type]="transaction().type"
            [formulaType]="transaction().calculationType"
            [formulaVersion]="transaction().formulaVersion"
            [systemSource]="transaction().sourceSystem"
          />
        </dd>
      </div>
      <div>
        <dt>{{ 'velto_home_transactionHistory_date' | transloco }}</dt>
        <dd class="num">{{ transaction().transactionDateTime | date: 'dd/MM/yyyy' }}</dd>
      </div>
      <div>
        <dt>{{ 'velto_home_balance' | transloco }}</dt>
        <dd class="num">{{ transaction().balance | wvcValueFormat }}</dd>
      </div>
    </dl>
  `,
  styles: `
    div {
      display: flex;
      justify-content: space-between;
      padding-block: var(--spacing-lg);
      border-block-end: 1px solid var(--borders-100);
      font: 400 var(--type-sm);
    }
    dt {
      color: var(--text-500);
    }
    dd {
      font-weight: 500;
    }
  `,
  host: { class: 'wv-ion-modal' },
})
export class TransactionDetailsComponent {
  readonly transaction = input.required<ShownTransaction>();
  protected readonly text = computed(() => describeTransaction(this.transaction()));
  protected readonly ticket = computed(() => ticketOf(this.transaction()));
}
