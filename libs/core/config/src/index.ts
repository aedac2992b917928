export { API } from './api';
export { settings, translatedLanguages } from './deployment';
export { commonEnvironment, environment } from './environment';
export { HostFeatureFlag } from './feature-flags';
export * from './languages';
export * from './mobile-app-ids';
export * from './paths';
export * from './push-page';
export * from './tokens';
