export type { AmountProblem } from './amount';
export * from './digit-pattern';
export * from './latin-digits';
export * from './mask-for-pattern';
export * from './number-mask';
export * from './presets';
export * from './result-mask';
export * from './separator-limit.directive';
export * from './text-mask';
