// Offered to applications that are built elsewhere; no page here needs these.
export * from './vocabulary/statistics.store';
export * from './strategies/strategy-card';
