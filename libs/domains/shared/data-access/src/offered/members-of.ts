/** All that a store has, for one that others know by another name and with further members: both show the same state. */
export const membersOf = <Store extends object>(store: Store): Omit<Store, symbol> =>
  Object.fromEntries(Object.entries(store)) as Omit<Store, symbol>;
