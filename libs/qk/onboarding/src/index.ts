export { type OnboardingElement, type OnboardingPage, keyOf } from './elements/element';
export * from './form-functions';
export * from './script/in-thread';
export * from './script/pattern';
export * from './script/pattern-machine';
export * from './script/run-script';
export * from './further-names';
