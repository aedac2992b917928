import { InjectionToken } from '@angular/core';

/** How the page's parts move between its tabs. Provided by applications that build a page from these parts. */
export const TAB_NAVIGATION = new InjectionToken<unknown>('TAB_NAVIGATION');
