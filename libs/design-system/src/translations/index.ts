export * from './translations';
export * from './translated-texts';
