export * from './app-tracking-transparency.service';
export * from './attribution';
export * from './consent-cookie.service';
export * from './google-tag-manager.service';
export * from './gtm-events';
export * from './marketing/popup-presenter';
export * from './marketing/solitics.service';
export * from './marketing/tours.service';
