import type { Routes } from '@angular/router';
import { ProgrammeDashboardPage } from './programme/programme-dashboard.page';
import { ProgrammeHomePage } from './programme/programme-home.page';
import { ProgrammePage } from './programme/programme.page';

/** The pages of the loyalty programme. */
export const LOYALTY_ROUTES: Routes = [
  {
    path: '',
    component: ProgrammePage,
    children: [
      { path: '', pathMatch: 'full', component: ProgrammeHomePage },
      { path: 'dashboard', component: ProgrammeDashboardPage },
      {
        path: 'how-it-works',
        loadComponent: () => import('./programme/how-it-works.page').then((page) => page.HowItWorksPage),
        children: [
          {
            path: '',
            pathMatch: 'full',
            loadComponent: () => import('./calculator/calculator').then((page) => page.WVCCalculatorComponent),
          },
          {
            path: 'faq',
            loadComponent: () => import('./programme/programme-questions').then((page) => page.ProgrammeQuestionsComponent),
          },
        ],
      },
      { path: '**', redirectTo: '' },
    ],
  },
];
