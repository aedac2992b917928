export * from './offer-routes';
