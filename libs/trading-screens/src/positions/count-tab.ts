import { inject } from '@angular/core';
import { GoogleTagManagerService, GtmEvents } from '@wv/domains/shared/analytics';

/** Reports to the tag manager that the client has opened one of the tabs. Loaded only where there is one. */
export const countTab = (): void => inject(GoogleTagManagerService).sendEvent(GtmEvents.symbolPageTabSelected);
