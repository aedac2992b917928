import type { Area } from '../gateway.ts';
import { Competitions, competitionRoutes } from './competitions.ts';
import { Copies, copyRoutes } from './copies.ts';
import { LiveSocket } from './live-socket.ts';
import { managerRoutes } from './managers.ts';
import { rankingRoutes } from './rankings.ts';
import { userRoutes } from './social-user.ts';
import { Strategies, strategyRoutes } from './strategies.ts';
import { WebtraderSocket } from './webtrader-socket.ts';

/** The books that the parts of social trading share. */
export interface Social {
  strategies: Strategies;
  copies: Copies;
  competitions: Competitions;
  live: LiveSocket;
  webtrader: WebtraderSocket;
}

/** Copy trading and competitions. */
export const social: Area = (app, world) => {
  const strategies = new Strategies(world);
  const live = new LiveSocket(world);
  const books: Social = {
    ...{ strategies, live, copies: new Copies(world, strategies) },
    competitions: new Competitions(world, live),
    webtrader: new WebtraderSocket(world),
  };
  for (const routes of [userRoutes, strategyRoutes, copyRoutes, managerRoutes, competitionRoutes, rankingRoutes])
    routes(app, '/pubapi/social-trading/v1', world, books);
};
