import { findPose } from './motion-player';

it.each([
  [0, 0],
  [0.25, 50],
  [0.5, 100],
  [0.9, 100],
])('at %s of the cycle the layer has moved %s px', (share, x) => {
  expect(
    findPose(
      [
        [0, 0, 0],
        [0.5, 100, 0],
      ],
      share,
    ).x,
  ).toBe(x);
});
