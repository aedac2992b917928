// Offered to applications that are built elsewhere; no page here needs these.
export * from './strategies/statistics.store';
export * from './strategies/strategy-card';
