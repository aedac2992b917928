export * from './app-tracking-transparency.service';
export * from './attribution';
export * from './consent-cookie.service';
export * from './google-tag-manager.service';
