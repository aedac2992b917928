/** What other applications may open. */
export const exposed = {
  './Init': () => import('./init'),
  './Matchers': () => import('./matchers'),
  './Flags': () => import('./flags'),
};
