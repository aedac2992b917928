interface Axis {
  /** In px from the top. */
  placeOf: (price: number) => number;
  current: { price: number; place: number };
  /** Of a tag, in px. */
  height: number;
}

/** In tags: further away from its line, a tag would say something wrong. */
const FARTHEST = 2;

/**
 * Where the tags of these prices stand on an axis, none over another. The tag of the current price never gives way: the others
 * move away from it, in the order of their prices. Those that find no place near their lines have none.
 */
export function placeTags(prices: readonly number[], { placeOf, current, height }: Axis): (number | undefined)[] {
  const tags = prices.map((): number | undefined => undefined);
  for (const side of [-1, 1]) {
    let free = current.place + side * height;
    const away = (price: number) => side * (current.price - price);
    const outwards = [...prices.entries()].filter(([, price]) => (side < 0 ? away(price) > 0 : away(price) >= 0));
    for (const [at, price] of outwards.sort(([, a], [, b]) => away(a) - away(b))) {
      const line = placeOf(price);
      const tag = side < 0 ? Math.min(line, free) : Math.max(line, free);
      if (Math.abs(tag - line) > FARTHEST * height) continue;
      tags[at] = tag;
      free = tag + side * height;
    }
  }
  return tags;
}
