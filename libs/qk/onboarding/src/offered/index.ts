export * from './choices';
export * from './date-picker';
export { type OnboardingElement, type OnboardingPage, OnboardingParagraphStyle } from './element';
export * from './in-thread';
export * from './map-pages';
export * from './map-pages-to-form-config';
export * from './password';
export * from './texts';
export * from './typed';
