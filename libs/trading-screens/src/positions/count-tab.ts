import { inject } from '@angular/core';
import { GoogleTagManagerService, GtmEvents } from '@wv/domains/shared/analytics';

/** Only where somebody measures, so that nobody waits for it. */
export const countTab = (): void => inject(GoogleTagManagerService).sendEvent(GtmEvents.symbolPageTabSelected);
