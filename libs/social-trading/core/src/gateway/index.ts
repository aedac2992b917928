export * from './api-config-flat';
export { ST_ENVIRONMENT, environmentFor, productionEnvironment, type CopyLimit, type StEnvironment } from './environment';
export * from './filters';
export * from './session-check.interceptor';
export { type SocialCall, type SocialPath, injectAddressOf, injectSocialGateway } from './social-gateway';
export * from './storage-keys';
export * from './traded-account';
export * from './failed-requests';
export * from '../offered/gateway';
