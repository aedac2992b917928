import { inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { type Observable, distinctUntilChanged, filter, map, startWith } from 'rxjs';

/** What follows the path may hold the token of a link. */
export const withoutQuery = (address: string): string => address.split(/[?#]/)[0];

/** The path of the page that is open, and of each further one, as outsiders may know it. Needs an injection context. */
export function injectPagePath$(): Observable<string> {
  const router = inject(Router);
  return router.events.pipe(
    filter((event) => event instanceof NavigationEnd),
    startWith(undefined),
    filter(() => router.navigated),
    map(() => withoutQuery(router.url)),
    distinctUntilChanged(),
  );
}
