import { provideDialogs } from '@wv/social-trading/core/shell';

/** The dialogs and side panels of copy trading, by the ids under which they are opened. */
export const copyTradingDialogs = provideDialogs({
  'copy-strategy-sidebar': () => import('./copy/copy-panel').then((panel) => panel.CopyPanelComponent),
  'create-investor-sidebar': () => import('./investor/investor-panel').then((panel) => panel.InvestorPanelComponent),
  'notify-dialog': () => import('./investor/notify.dialog').then((panel) => panel.NotifyDialog),
  'investment-dialog': () => import('./copy/invest-panel').then((panel) => panel.InvestPanelComponent),
  'fixed-allocation-dialog': () => import('./copy/multiplier-panel').then((panel) => panel.MultiplierPanelComponent),
  'risk-management-dialog': () => import('./copy/protection-panel').then((panel) => panel.ProtectionPanelComponent),
  'edit-strategy-sidebar': () => import('./manager/edit-strategy.panel').then((panel) => panel.EditStrategyPanelComponent),
  'create-strategy-sidebar': () => import('./manager/create-strategy.panel').then((panel) => panel.CreateStrategyPanelComponent),
  'allocation-info-dialog': () =>
    import('./copy/allocation-multiplier-info').then((panel) => panel.AllocationMultiplierInfoComponent),
});
