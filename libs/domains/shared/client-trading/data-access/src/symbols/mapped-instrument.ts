import type { TradingHours } from '@qk/libraries';
import type { Instrument } from '../records/instruments';

export interface Holiday {
  from: Date;
  to: Date;
  description: string;
}

export type MappedInstrument = Omit<Instrument, 'holidays'> & {
  quoteHours: TradingHours;
  tradingHours: TradingHours;
  holidays: Holiday[];
};
