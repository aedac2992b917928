export { AnimationCurves, AnimationDurations } from './animation-presets';
export * from './fade';
export * from './locale-date.pipe';
export * from './politically-correct-flags.pipe';
