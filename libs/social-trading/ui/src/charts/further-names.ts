// Offered to applications that are built elsewhere; no page here needs these.
export * from './chart-defaults';
export * from './charts.module';
export * from './user-single-statistic';
