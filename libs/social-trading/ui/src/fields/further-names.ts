// Offered to applications that are built elsewhere; no page here needs these.
export type { Pill } from './pills.field';
export * from './registry';
export type { Addon } from './wrappers/addons.wrapper';
