/** What other applications may open. */
export const exposed = {
  './Routes': () => import('./routes'),
  './Init': () => import('./init'),
};
