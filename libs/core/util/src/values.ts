export const isValueDefined = <T>(value: T): value is NonNullable<T> => value != null;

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

/** A list becomes one part for each element; undefined members are left out. */
export function createFormData(members: Record<string, unknown>): FormData {
  const body = new FormData();
  for (const [name, value] of Object.entries(members)) {
    if (value === undefined) continue;
    for (const part of Array.isArray(value) ? value : [value]) body.append(name, part);
  }
  return body;
}
