export * from './open-in-language';
export * from './page-language';
