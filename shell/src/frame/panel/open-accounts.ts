import { inject } from '@angular/core';
import { SidebarService } from '@wv/domains/shared/ui-features/sidebar';

/** Answers a function that shows all accounts in the side panel. */
export function injectOpenAccounts(): () => Promise<void> {
  const sidebar = inject(SidebarService);
  return async () => sidebar.open((await import('./accounts.page')).AccountsPage, { type: 'card' });
}
