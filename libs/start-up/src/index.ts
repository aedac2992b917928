export * from './members-area';
export * from './provide-feature';
export * from './start-alone';
