import type { Router } from '@angular/router';

/** The pages of a client stand in the frame, the one route without a path of its own. */
export const isEntryPage = ({ routerState }: Router): boolean => !!routerState.snapshot.root.firstChild?.routeConfig?.path;
