export * from './members-area';
export * from './page-language';
export * from './provide-feature';
export * from './start-alone';
