export * from './tab-button';
