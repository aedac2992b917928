import { findPose, playMotion } from './motion-player';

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

it('takes no place for a file that it cannot play, and says so', async () => {
  const canvas = { hidden: false } as HTMLCanvasElement;
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('fetch', async () => new Response('another format'));
  playMotion({ canvas, src: 'other.file' });
  await vi.waitFor(() => expect(warn).toHaveBeenCalledWith(expect.stringContaining('other.file'), expect.anything()));
  expect(canvas.hidden).toBe(true);
  vi.unstubAllGlobals();
});
