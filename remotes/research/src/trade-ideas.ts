import { Component } from '@angular/core';
import { TranslocoPipe, provideTranslocoScope } from '@jsverse/transloco';

/** Ideas for trades on the instrument in view. */
@Component({
  selector: 'rp-trade-ideas',
  imports: [TranslocoPipe],
  providers: [provideTranslocoScope('research')],
  template: `<p>{{ 'research.no_trade_ideas' | transloco }}</p>`,
})
export class TradeIdeasComponent {}
