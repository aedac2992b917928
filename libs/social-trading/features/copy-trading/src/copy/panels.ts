/** The side panel's pages about one copy; each comes when it is first opened. */
export const PANELS = {
  investMore: async () => (await import('./invest-panel')).InvestPanelComponent,
  multiplier: async () => (await import('./multiplier-panel')).MultiplierPanelComponent,
  multiplierHelp: async () => (await import('./allocation-multiplier-info')).AllocationMultiplierInfoComponent,
  protection: async () => (await import('./protection-panel')).ProtectionPanelComponent,
};
