export function groupByType<T, Key extends string | number, Value = T>(
  list: readonly T[],
  keyOf: (element: T) => Key,
  valueOf: (element: T) => Value = (element) => element as unknown as Value,
): Record<Key, Value[]> {
  const groups = new Map<Key, Value[]>();
  for (const element of list) {
    const group = groups.get(keyOf(element));
    if (group) group.push(valueOf(element));
    else groups.set(keyOf(element), [valueOf(element)]);
  }
  return Object.fromEntries(groups) as Record<Key, Value[]>;
}
