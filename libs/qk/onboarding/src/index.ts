export * from './elements/choices';
export * from './elements/date-picker';
export { type OnboardingElement, type OnboardingPage, OnboardingParagraphStyle } from './elements/element';
export * from './elements/password';
export * from './elements/texts';
export * from './elements/typed';
export * from './form-functions';
export * from './map-pages';
export * from './script/run-script';
