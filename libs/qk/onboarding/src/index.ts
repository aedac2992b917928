export { keyOf } from './element-parts';
export * from './form-functions';
export * from './script/pattern';
export * from './script/pattern-machine';
export * from './script/run-script';
export * from './offered';
