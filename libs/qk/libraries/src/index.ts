export * from './levelled-log';
export * from './log-level';
export * from './logger.service';
export * from './date-factory';
export * from './market-open-calculator';
export * from './offered';
