import { placeLabels } from './place-labels';

/** Each label is 100 px wide, and none begins beyond 250 px. */
it.each<[string, number[], [start: number, isShown: boolean][]]>([
  [
    'begin at the edge where lines are apart',
    [10, 60],
    [
      [12, true],
      [12, true],
    ],
  ],
  [
    'stand side by side where lines are close',
    [10, 20],
    [
      [12, true],
      [112, true],
    ],
  ],
  [
    'leave out those without room, whose lines begin behind the others',
    [10, 12, 14, 16],
    [
      [12, true],
      [112, true],
      [212, true],
      [312, false],
    ],
  ],
  [
    'keep clear of a label that gave way itself',
    [10, 30, 50],
    [
      [12, true],
      [112, true],
      [212, true],
    ],
  ],
])('labels of levels %s', (_, lines, places) => {
  const found = placeLabels(lines, () => 100, 250);
  expect(found.map(({ start, isShown }) => [start, isShown])).toEqual(places);
});
