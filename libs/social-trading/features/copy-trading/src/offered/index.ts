export * from '../vocabulary/statistics.store';
export * from './strategy-actions';
export * from './strategy-card';
export { TranslationsStore } from '../strategies/translations.store';
