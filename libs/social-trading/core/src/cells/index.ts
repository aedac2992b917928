// Offered to applications that are built elsewhere; no page here needs these.
export { computedFrom, debouncedControlSignal, effectFrom } from './cells';
export * from './signal-builder';
