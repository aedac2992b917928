import { PATHS } from '@wv/core/config';
import { provideHomeWidget } from '@wv/tokens/home';
import { afterPrices } from '../home/after-prices';

const load = async () => {
  await afterPrices();
  return import('./home-cards');
};

/** At the end of Home, where nothing makes room for them. */
export const learningWidgets = [
  provideHomeWidget({
    name: 'events',
    title: 'home_events',
    link: { text: 'home_all_events', path: PATHS.eventSchedule },
    column: 'markets',
    order: 70,
    component: async () => (await load()).loadNextEvents(),
  }),
  provideHomeWidget({
    name: 'offers',
    title: 'home_offers',
    link: { text: 'home_all_offers', path: PATHS.promotions },
    column: 'trades',
    order: 80,
    component: async () => (await load()).loadHomeOffers(),
  }),
];
