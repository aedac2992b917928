// An application that imports it from its package gets a copy of its own, which knows none of these fields.
export { FormlyForm } from '@ngx-formly/core';
export type { CommonProps } from './field';
export { Field } from './field';
export type { Pill } from './pills.field';
export * from './registry';
export * from './server-form';
export type { Addon } from './wrappers/addons.wrapper';
