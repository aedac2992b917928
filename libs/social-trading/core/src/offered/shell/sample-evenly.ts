/** At most `count` items of the list, evenly spread, with the first and the last among them. */
export function sampleEvenly<Item>(count: number, list: readonly Item[]): readonly Item[] {
  if (list.length <= count) return list;
  const step = Math.floor(list.length / count);
  return [...Array.from({ length: count - 1 }, (_, index) => list[index * step]), list[list.length - 1]];
}
