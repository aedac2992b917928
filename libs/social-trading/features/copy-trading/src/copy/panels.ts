/** The side panel's pages; each comes when it is first opened. */
export const PANELS = {
  copy: async () => (await import('./copy-panel')).CopyPanelComponent,
  createStrategy: async () => (await import('../manager/create-strategy.panel')).CreateStrategyPanelComponent,
  editStrategy: async () => (await import('../manager/edit-strategy.panel')).EditStrategyPanelComponent,
  investMore: async () => (await import('./invest-panel')).InvestPanelComponent,
  investor: async () => (await import('../investor/investor-panel')).InvestorPanelComponent,
  multiplier: async () => (await import('./multiplier-panel')).MultiplierPanelComponent,
  multiplierHelp: async () => (await import('./allocation-multiplier-info')).AllocationMultiplierInfoComponent,
  protection: async () => (await import('./protection-panel')).ProtectionPanelComponent,
  waitingList: async () => (await import('../investor/notify.dialog')).NotifyDialog,
};
