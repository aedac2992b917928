export * from './access/directives';
export * from './members-area-url';
export * from './profile.events';
