export * from './offer-routes';

export const loadHomeOffers = () => import('./home-offers').then((file) => file.HomeOffersComponent);
