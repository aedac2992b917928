import { inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { PANEL_PATHS } from '@wv/core/config';
import { SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { filter, firstValueFrom } from 'rxjs';

/** Makes a function that leads from the inbox to a page. "Back" then leads to the inbox again, for the next notification. */
export function injectLeaveFor(): (page?: string) => Promise<void> {
  const sidebar = inject(SidebarService);
  const router = inject(Router);
  return async (page) => {
    const below = router.url;
    await sidebar.close();
    if (!page || !(await router.navigateByUrl(`/${page}`))) return;
    await firstValueFrom(router.events.pipe(filter((event) => event instanceof NavigationEnd)));
    const isBack = router.lastSuccessfulNavigation()?.trigger === 'popstate' && router.url === below;
    if (isBack) await sidebar.open(PANEL_PATHS.notifications, { type: 'card' });
  };
}
