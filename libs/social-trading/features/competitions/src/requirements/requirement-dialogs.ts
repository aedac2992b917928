import type { StDialogs } from '@wv/social-trading/core/shell';

const loadPopups = () => import('./requirement-popups');

/** Where the answers to an entry are that the gateway refuses. */
export const requirementDialogs = {
  CompetitionRequirementsPopup: async () => (await loadPopups()).CompetitionRequirementsPopup,
  TierRequirementsPopup: async () => (await loadPopups()).TierRequirementsPopup,
} satisfies StDialogs;
