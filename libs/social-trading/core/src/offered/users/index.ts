export * from './access/directives';
export type * from './investor-account-tokens';
export * from './members-area-url';
export * from './profile.events';
