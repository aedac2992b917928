/** Runs the work once no other tab of this browser is at work of the same name. Outside secure contexts there are no locks. */
export const inTurn = <End>(name: string, work: () => Promise<End>): Promise<End> =>
  navigator.locks ? navigator.locks.request(name, work) : work();
