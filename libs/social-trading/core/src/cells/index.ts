export { computedFrom, debouncedControlSignal, effectFrom } from '../offered/cells/cells';
export * from '../offered/cells/signal-builder';
