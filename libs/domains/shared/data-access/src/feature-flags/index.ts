export * from './feature-flags.service';
export * from './flag-client';
export * from './open-flag-client';
