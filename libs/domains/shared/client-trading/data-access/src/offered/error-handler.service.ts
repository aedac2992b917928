import { Service, inject } from '@angular/core';
import { failureOf } from '@wv/core/data-access';
import { injectUserStore } from '@wv/tokens/user';
import { tellRefusal } from '../notices/refusal-texts';
import { TradingNotices } from '../notices/trading-notices';

/** Says in words why a trading request failed. Whoever trades by way of the trading desk needs no such thing. */
@Service()
export class ErrorHandlerService {
  private readonly notices = inject(TradingNotices);
  private readonly account = injectUserStore().tradingAccountId;

  handleErrors(error: unknown): void {
    if (failureOf(error) !== 'lost') return tellRefusal(this.notices, error);
    // It may have been carried out.
    this.notices.tell({ kind: 'warning', text: 'trading_answer_lost_elsewhere', params: { account: this.account() } });
  }
}
