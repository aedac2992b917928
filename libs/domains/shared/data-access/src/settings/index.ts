export * from './settings.store';
export { Theme } from './theme';
