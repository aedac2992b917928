export * from './digit-pattern';
export * from './mask-for-pattern';
export * from './number-mask';
export * from './presets';
export * from './separator-limit.directive';
export * from './text-mask';
