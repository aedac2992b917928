/** A copy of a store's item with these changes. Spreading the item would freeze its getters at their current values. */
export const changeItem = <Item extends object>(item: Item, changes: Partial<NoInfer<Item>>): Item =>
  Object.assign(Object.defineProperties({} as Item, Object.getOwnPropertyDescriptors(item)), changes);
