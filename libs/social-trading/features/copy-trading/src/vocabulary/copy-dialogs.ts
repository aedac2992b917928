import { Service, inject } from '@angular/core';
import { KnownDialogs } from '@wv/social-trading/core/shell';
import type { PANELS } from '../copy/panels';

/** The pages open these themselves, so what answers events must not share their table. */
const load = (panel: keyof typeof PANELS) => async () => (await import('../copy/panels')).PANELS[panel]();

/** The dialogs and side panels of copy trading, by the ids under which others open them. */
const DIALOGS = {
  'copy-strategy-sidebar': load('copy'),
  'create-investor-sidebar': load('investor'),
  'notify-dialog': load('waitingList'),
  'investment-dialog': load('investMore'),
  'fixed-allocation-dialog': load('multiplier'),
  'risk-management-dialog': load('protection'),
  'edit-strategy-sidebar': load('editStrategy'),
  'create-strategy-sidebar': load('createStrategy'),
  'allocation-info-dialog': load('multiplierHelp'),
};

/** Makes them known to others. */
@Service()
export class CopyDialogs {
  constructor() {
    inject(KnownDialogs).add(DIALOGS);
  }
}
