export * from './access-control.events';
export * from './feature-flags.store';
export * from './members-area';
export * from './user-access-control.service';
