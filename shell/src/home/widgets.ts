import { inject } from '@angular/core';
import { PATHS } from '@wv/core/config';
import { HOME_WIDGETS, type HomeWidget } from '@wv/tokens/home';
import { AccountsComponent } from './accounts';
import { MoneyComponent } from './money';
import { HomePositionsComponent } from './positions';
import { PricesComponent } from './prices';
import { SinceLastVisitComponent } from './since-last-visit';

const OWN: readonly HomeWidget[] = [
  { name: 'money', title: 'home_equity', column: 'money', order: 10, component: () => MoneyComponent },
  {
    name: 'positions',
    title: 'home_positions',
    link: { text: 'home_all_positions', path: PATHS.tradesPositions },
    column: 'trades',
    order: 20,
    component: () => HomePositionsComponent,
  },
  {
    name: 'markets',
    title: 'home_watched',
    link: { text: 'home_all_markets', path: PATHS.trades },
    column: 'markets',
    order: 30,
    component: () => PricesComponent,
  },
  { name: 'accounts', title: 'home_accounts', column: 'money', order: 35, component: () => AccountsComponent },
  {
    // Most visits have nothing to show here, so it stands below what it would push down.
    name: 'since',
    title: 'home_since_last_visit',
    link: { text: 'home_history', path: PATHS.tradesHistory },
    column: 'trades',
    order: 40,
    component: () => SinceLastVisitComponent,
  },
  {
    name: 'news',
    title: 'home_news',
    link: { text: 'home_all_news', path: PATHS.research },
    column: 'trades',
    order: 50,
    isLate: true,
    component: async () => (await import('./news')).NewsComponent,
  },
  // These come late, and only to some clients, so they too stand below what they would push down.
  {
    name: 'copies',
    title: 'home_copies',
    link: { text: 'home_all_copies', path: `${PATHS.copyTrading}/portfolio` },
    column: 'money',
    order: 65,
    isLate: true,
    component: async () => (await import('./copies')).HomeCopiesComponent,
  },
  {
    name: 'competitions',
    title: 'home_competitions',
    link: { text: 'home_all_competitions', path: PATHS.competitions },
    column: 'money',
    order: 66,
    isLate: true,
    component: async () => (await import('./competitions')).HomeCompetitionsComponent,
  },
];

const COLUMNS: readonly HomeWidget['column'][] = ['money', 'trades', 'markets'];

/** The cards of the page, column by column: the shell's own and those that other areas hand over. */
export function injectHomeColumns(): HomeWidget[][] {
  const widgets = [...OWN, ...inject(HOME_WIDGETS)].sort((one, other) => one.order - other.order);
  return COLUMNS.map((column) => widgets.filter((widget) => widget.column === column));
}
