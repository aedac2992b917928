import { PATHS } from '@wv/core/config';
import { provideHomeWidget } from '@wv/tokens/home';

const load = () => import('./home-cards');

/** At the end of Home, where nothing makes room for them. */
export const learningWidgets = [
  provideHomeWidget({
    name: 'events',
    title: 'home_events',
    link: { text: 'home_all_events', path: PATHS.eventSchedule },
    column: 'markets',
    order: 70,
    isLate: true,
    component: async () => (await load()).loadNextEvents(),
  }),
  provideHomeWidget({
    name: 'offers',
    title: 'home_offers',
    link: { text: 'home_all_offers', path: PATHS.promotions },
    column: 'trades',
    order: 80,
    isLate: true,
    component: async () => (await load()).loadHomeOffers(),
  }),
];
