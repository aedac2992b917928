import { type Type, inject } from '@angular/core';
import { type SidebarOptions, SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { AccountManagementPath } from './account-management-path';

/** The pages of the side panel that have an address of their own. */
export const ACCOUNT_PAGES = {
  'member/my-accounts': () => import('./switcher/account-switcher').then((page) => page.AccountSwitcherComponent),
  [AccountManagementPath.ChangeLeverage]: () => import('./settings/change-leverage').then((page) => page.ChangeLeverageComponent),
  [AccountManagementPath.CreateRealAccount]: () => import('./switcher/real-account').then((page) => page.RealAccountComponent),
  [AccountManagementPath.CreateDemoAccount]: () =>
    import('./switcher/demo-account-creation').then((page) => page.DemoAccountCreationComponent),
} satisfies Record<string, () => Promise<Type<unknown>>>;
export type AccountPage = keyof typeof ACCOUNT_PAGES;

/** Answers a function that opens the side panel at one of these pages. */
export function injectOpenAccountPage() {
  const sidebar = inject(SidebarService);
  return async (page: AccountPage, options?: SidebarOptions) => sidebar.open(await ACCOUNT_PAGES[page](), options);
}
