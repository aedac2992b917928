import { Service } from '@angular/core';
import { getProfitChangeForOpenPosition } from '@wv/domains/shared/client-trading/data-access';

@Service()
export class PositionPnlService {
  /** The live profit of a position, as every other page shows it. */
  readonly positionPnL = getProfitChangeForOpenPosition;
}
