export * from './chart-defaults';
export * from './charts.module';
export * from './user-single-statistic';
