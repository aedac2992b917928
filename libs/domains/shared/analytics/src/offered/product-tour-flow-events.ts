/** What the tour service tells of a tour. */
export const ProductTourFlowEvents = {
  Started: 'flow_started',
  Skipped: 'flow_skipped',
  Aborted: 'flow_aborted',
  Completed: 'flow_completed',
} as const;
export type ProductTourFlowEvents = (typeof ProductTourFlowEvents)[keyof typeof ProductTourFlowEvents];
