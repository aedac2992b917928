interface Axis {
  /** In px from the top. */
  placeOf: (price: number) => number;
  current: { price: number; place: number };
  /** Of a tag, in px. */
  height: number;
}

/**
 * Where the tags of these prices stand on an axis, none over another. The tag of the current price never gives way: the others
 * move away from it, in the order of their prices.
 */
export function placeTags(prices: readonly number[], { placeOf, current, height }: Axis): number[] {
  const tags = prices.map(placeOf);
  for (const side of [-1, 1]) {
    let free = current.place + side * height;
    const away = (price: number) => side * (current.price - price);
    const outwards = [...prices.entries()].filter(([, price]) => (side < 0 ? away(price) > 0 : away(price) >= 0));
    for (const [at] of outwards.sort(([, a], [, b]) => away(a) - away(b))) {
      const tag = side < 0 ? Math.min(tags[at] ?? free, free) : Math.max(tags[at] ?? free, free);
      tags[at] = tag;
      free = tag + side * height;
    }
  }
  return tags;
}
