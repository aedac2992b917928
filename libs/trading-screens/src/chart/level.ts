import type { CommandEnd, OrderObstacle } from '@wv/domains/shared/client-trading/data-access';

/** A price that matters to the client, as a line over the chart. */
export interface Level {
  id: string;
  price: number;
  tone: 'position' | 'profit' | 'loss';
  isDashed: boolean;
  /** What the line says at a price: it changes while the line is dragged. */
  describe: (price: number) => string;
  /** Why it cannot be at a price. */
  findObstacle?: (price: number) => OrderObstacle | undefined;
  /** Asks the gateway for another price. Without it the line stays where it is. */
  move?: (price: number) => Promise<CommandEnd>;
}

export interface MovedLevel {
  id: string;
  price: number;
}
