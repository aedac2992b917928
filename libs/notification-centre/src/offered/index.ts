export * from '../inbox/relative-age.pipe';
export * from '../requests/jumio.service';
export * from '../requests/request-records';
export * from '../requests/scc-api.service';
export * from './notification-theme';
export * from './notifications.store';
export * from './schemas';
