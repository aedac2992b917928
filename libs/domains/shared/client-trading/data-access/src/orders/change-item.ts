/** An item of a store with these changes. A copy made by spreading would say for good what the item's getters say now. */
export const changeItem = <Item extends object>(item: Item, changes: Partial<NoInfer<Item>>): Item =>
  Object.assign(Object.defineProperties({} as Item, Object.getOwnPropertyDescriptors(item)), changes);
