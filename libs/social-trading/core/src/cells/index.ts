export { computedFrom, debouncedControlSignal, effectFrom } from './cells';
export * from './signal-builder';
