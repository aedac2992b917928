export * from '../vocabulary/statistics.store';
export * from './strategy-card';
