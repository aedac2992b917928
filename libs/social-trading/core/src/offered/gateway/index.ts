export * from './auth-tokens';
export * from './base-api.service';
export { developmentEnvironment } from './development-environment';
export * from './effects';
export * from './image-blob.service';
export * from './non-empty-params';
export * from './requests';
