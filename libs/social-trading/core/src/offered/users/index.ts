export * from './access/access-control.events';
export * from './access/directives';
export * from './access/user-access-control.service';
export * from './api-gateway.service';
export type * from './investor-account-tokens';
export * from './members-area-url';
export * from './profile.events';
