import type { Route, Routes } from '@angular/router';
import { PATHS } from '@wv/core/config';
import { openFeature } from './failure/application-failure';
import { LogInPage } from './log-in/log-in.page';
import { readyForClient, signedOut } from './session.guards';

const entry = (path: string, loadComponent: Route['loadComponent']): Route => ({ path, loadComponent, canActivate: [signedOut] });

/** A feature application, in the place where the shell shows it. */
const feature = (path: string, application: string, exposed?: string): Route => ({
  path,
  loadChildren: () => openFeature(application, exposed),
});

export const routes: Routes = [
  { path: PATHS.login, component: LogInPage, canActivate: [signedOut] },
  entry(PATHS.mfaVerifyCode, () => import('./log-in/second-factor.page').then((page) => page.SecondFactorPage)),
  entry(PATHS.forgotRequest, () => import('./log-in/forgotten-password.page').then((page) => page.ForgottenPasswordPage)),
  entry(PATHS.forgotPassword, () => import('./log-in/new-password.page').then((page) => page.NewPasswordPage)),
  entry(PATHS.multibrandLogin, () => import('./log-in/brand-choice.page').then((page) => page.BrandChoicePage)),
  { path: 'register', loadChildren: () => import('./registration/routes').then(({ routes }) => routes) },
  { path: PATHS.genericError, loadComponent: () => import('./failure/failure.page').then((page) => page.FailurePage) },
  {
    path: '',
    loadComponent: () => import('./frame/frame').then((frame) => frame.FrameComponent),
    canActivate: [readyForClient],
    children: [
      { path: '', pathMatch: 'full', redirectTo: PATHS.home },
      { path: PATHS.home, loadComponent: () => import('./home/home.page').then((page) => page.HomePage) },
      { path: PATHS.trades, loadChildren: () => import('./trade/routes').then(({ routes }) => routes) },
      { path: PATHS.more, loadComponent: () => import('./more/more.page').then((page) => page.MorePage) },
      {
        path: PATHS.profileValidate,
        loadComponent: () => import('./verification/verification.page').then((page) => page.VerificationPage),
      },
      feature(PATHS.aiChat, 'ai'),
      feature(PATHS.competitions, 'competitions'),
      feature(PATHS.copyTrading, 'copytrading'),
      feature(PATHS.funding, 'funding', './Matchers'),
      feature(PATHS.research, 'research'),
      { path: '**', redirectTo: PATHS.home },
    ],
  },
];
