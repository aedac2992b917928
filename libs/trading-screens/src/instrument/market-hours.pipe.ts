import { Pipe, type PipeTransform, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import type { MarketOpenState } from '@wv/domains/shared/client-trading/data-access';
import { formatMoment } from '@wv/domains/shared/ui';

/** When a market opens or closes next: the key of a text, and the moment in it on the client's own clock. */
@Pipe({ name: 'marketHours' })
export class MarketHoursPipe implements PipeTransform {
  private readonly texts = inject(TranslocoService);

  transform({ isOpen, nextClosingDate, nextOpeningDate }: MarketOpenState): { text: string; moment?: string } {
    const turn = isOpen ? nextClosingDate : nextOpeningDate;
    if (!turn) return { text: isOpen ? 'market_always_open' : 'market_closed' };
    return {
      text: isOpen ? 'market_open_until' : 'market_opens',
      moment: formatMoment(turn, this.texts.getActiveLang()),
    };
  }
}
