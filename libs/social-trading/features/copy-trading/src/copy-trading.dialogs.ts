import { provideDialogs } from '@wv/social-trading/core/start';
import type { PANELS } from './copy/panels';

/** The pages open these themselves, so the routes must not share their table. */
const ofCopy = (panel: keyof typeof PANELS) => async () => (await import('./copy/panels')).PANELS[panel]();

/** The dialogs and side panels of copy trading, by the ids under which they are opened. */
export const copyTradingDialogs = provideDialogs({
  'copy-strategy-sidebar': () => import('./copy/copy-panel').then((panel) => panel.CopyPanelComponent),
  'create-investor-sidebar': () => import('./investor/investor-panel').then((panel) => panel.InvestorPanelComponent),
  'notify-dialog': () => import('./investor/notify.dialog').then((panel) => panel.NotifyDialog),
  'investment-dialog': ofCopy('investMore'),
  'fixed-allocation-dialog': ofCopy('multiplier'),
  'risk-management-dialog': ofCopy('protection'),
  'edit-strategy-sidebar': () => import('./manager/edit-strategy.panel').then((panel) => panel.EditStrategyPanelComponent),
  'create-strategy-sidebar': () => import('./manager/create-strategy.panel').then((panel) => panel.CreateStrategyPanelComponent),
  'allocation-info-dialog': ofCopy('multiplierHelp'),
});
