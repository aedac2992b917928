export * from './motion-animation';
export { type MotionOptions } from './motion-player';
