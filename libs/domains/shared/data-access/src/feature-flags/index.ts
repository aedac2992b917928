export * from './feature-flags.service';
export * from './flag-client';
