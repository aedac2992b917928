import { InjectionToken } from '@angular/core';

/** How the page's parts move between its tabs; whoever builds a page of them provides it. */
export const TAB_NAVIGATION = new InjectionToken<unknown>('TAB_NAVIGATION');
