import { oneAtATime } from './one-at-a-time';

it('drops a second press, and takes the next one even after a failure', async () => {
  const run = oneAtATime();
  const open = vi.fn().mockRejectedValueOnce(new Error('The page did not arrive'));
  const first = run(open);
  await run(open);
  await expect(first).rejects.toThrow('did not arrive');
  expect(open).toHaveBeenCalledOnce();
  await run(open.mockResolvedValue(true));
  expect(open).toHaveBeenCalledTimes(2);
});
