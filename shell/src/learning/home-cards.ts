export { loadNextEvents } from '@wv/education';
export { loadHomeOffers } from '@wv/promotions';
