export type { CommonProps } from './field';
export { Field } from './field';
export * from './form-fields';
export type { Pill } from './pills.field';
export * from './registry';
export * from './server-form';
export type { Addon } from './wrappers/addons.wrapper';
