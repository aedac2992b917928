export * from '../education-analytics.service';
export * from '../education-badge';
export * from '../event-records';
export * from '../gtm-events';
export * from './education-analytics-helper.service';
export * from './retry-with-logging';
export * from './schemas';
