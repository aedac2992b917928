export * from './exchange-rate.store';
export * from './loading.store';
export * from './web-trader.store';
