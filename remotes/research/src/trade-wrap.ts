import { Component } from '@angular/core';
import { TranslocoPipe, provideTranslocoScope } from '@jsverse/transloco';

/** A look back at the client's own trading year. */
@Component({
  selector: 'rp-trade-wrap',
  imports: [TranslocoPipe],
  providers: [provideTranslocoScope('research')],
  template: `<p>{{ 'research.no_trade_wrap' | transloco }}</p>`,
})
export class TradeWrapComponent {}
