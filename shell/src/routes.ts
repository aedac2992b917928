import type { Route, Routes } from '@angular/router';
import { PATHS } from '@wv/core/config';
import { openFeature } from './failure/application-failure';
import { LogInPage } from './log-in/log-in.page';
import { readyForClient, signedOut } from './session.guards';

const entry = (path: string, title: string, loadComponent: Route['loadComponent']): Route => ({
  path,
  title,
  loadComponent,
  canActivate: [signedOut],
});

/** A feature application, in the place where the shell shows it. */
const feature = (path: string, title: string, application: string, exposed?: string): Route => ({
  path,
  title,
  loadChildren: () => openFeature(application, exposed),
});

const failure = (path: string, title: string, reason: string): Route => ({
  path,
  title,
  data: { reason },
  loadComponent: () => import('./failure/failure.page').then((page) => page.FailurePage),
});

export const routes: Routes = [
  { path: PATHS.login, title: 'log_in_title', component: LogInPage, canActivate: [signedOut] },
  entry(PATHS.mfaVerifyCode, 'second_factor_title', () =>
    import('./log-in/second-factor.page').then((page) => page.SecondFactorPage),
  ),
  entry(PATHS.forgotRequest, 'forgotten_title', () =>
    import('./log-in/forgotten-password.page').then((page) => page.ForgottenPasswordPage),
  ),
  entry(PATHS.forgotPassword, 'new_password_title', () =>
    import('./log-in/new-password.page').then((page) => page.NewPasswordPage),
  ),
  entry(PATHS.multibrandLogin, 'brand_choice_title', () =>
    import('./log-in/brand-choice.page').then((page) => page.BrandChoicePage),
  ),
  {
    path: 'register',
    title: 'registration_title',
    loadChildren: () => import('./registration/routes').then(({ routes }) => routes),
  },
  failure(PATHS.genericError, 'failure_title', 'failure'),
  failure(PATHS.maintenance, 'maintenance_title', 'maintenance'),
  {
    path: '',
    loadComponent: () => import('./frame/frame').then((frame) => frame.FrameComponent),
    canActivate: [readyForClient],
    children: [
      { path: '', pathMatch: 'full', redirectTo: PATHS.home },
      { path: PATHS.home, title: 'menu_home', loadComponent: () => import('./home/home.page').then((page) => page.HomePage) },
      {
        path: PATHS.trades,
        title: 'menu_trade',
        loadChildren: () => import('./trade/trade.routes').then(({ routes }) => routes),
      },
      { path: PATHS.more, title: 'menu_more', loadComponent: () => import('./more/more.page').then((page) => page.MorePage) },
      { path: PATHS.riskForm, loadChildren: () => import('./home/risk-form').then(({ routes }) => routes) },
      { path: PATHS.profileValidate, loadChildren: () => import('./verification/routes').then(({ routes }) => routes) },
      feature(PATHS.aiChat, 'menu_assistant', 'ai'),
      feature(PATHS.competitions, 'menu_competitions', 'competitions'),
      feature(PATHS.copyTrading, 'menu_copy_trading', 'copytrading'),
      feature(PATHS.funding, 'menu_funding', 'funding', './Matchers'),
      feature(PATHS.research, 'menu_research', 'research'),
      { path: PATHS.explore, redirectTo: PATHS.research },
      { path: '', loadChildren: () => import('./frame/panel/panel-routes').then(({ panelRoutes }) => panelRoutes) },
      { path: '**', redirectTo: PATHS.home },
    ],
  },
];
