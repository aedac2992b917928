export * from './access/directives';
export * from './access/user-access-control.service';
export type * from './investor-account-tokens';
export * from './members-area-url';
export * from './profile.events';
