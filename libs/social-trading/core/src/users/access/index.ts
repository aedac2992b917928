export * from './access-control.events';
export * from './feature-flags.store';
export * from './members-area';
