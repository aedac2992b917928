export * from './feature-flags.store';
export * from './members-area';
