import { placeTags } from './place-tags';

/** Prices from 1000 downwards, a pixel each. */
it.each<[string, number[], (number | undefined)[]]>([
  ['stay at their prices where there is room', [990, 800], [10, 200]],
  ['give way to the current price', [905, 896], [80, 120]],
  ['push each other outwards, in the order of their prices', [905, 915, 890, 889.9], [80, 60, 120, 140]],
  ['keep apart far from the current price, too', [700, 695], [300, 320]],
  ['share one price', [900, 900], [120, 140]],
  ['are left out rather than pushed far from their lines', [890, 889, 888, 800], [120, 140, undefined, 200]],
])('tags on the axis %s', (_, prices, tags) => {
  const current = { price: 900, place: 100 };
  expect(placeTags(prices, { placeOf: (price) => Math.round(1000 - price), current, height: 20 })).toEqual(tags);
});
