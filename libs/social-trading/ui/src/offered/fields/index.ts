export type { IncrementBoxProps } from './increment-box.field';
export { ToggleField } from './toggle.field';
export type { Pill } from './pills.field';
export * from './registry';
export * from './server-form';
export type { Addon } from './wrappers/addons.wrapper';
export { WvIonInputField } from './wv-ion-input.field';
