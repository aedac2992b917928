export * from './attribution';
export * from './consent-cookie.service';
export * from './google-tag-manager.service';
