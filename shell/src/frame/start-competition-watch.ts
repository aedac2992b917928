import type { Injector } from '@angular/core';
import { CompetitionWatch } from '@wv/social-trading/core/live-competitions';

/** By itself, since most clients take part in nothing. */
export const startCompetitionWatch = (injector: Injector): unknown => injector.get(CompetitionWatch);
