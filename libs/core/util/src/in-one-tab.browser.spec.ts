import { inOneTab } from './in-one-tab';

const turn = { name: 'renewal', longestWait: 15_000 };

afterEach(() => vi.useRealTimers());

/** A tab that has started its task and ends it when asked to. */
async function begin(): Promise<() => void> {
  return new Promise((hasBegun) => {
    void inOneTab(turn, () => new Promise<void>((end) => hasBegun(end)));
  });
}

it('lets one tab after the other, each when it can see what the last one stored, but waits for none that sleeps', async () => {
  vi.useFakeTimers();
  const order: string[] = [];
  const end = await begin();
  const second = inOneTab(turn, async () => void order.push('second'));
  end();
  await vi.advanceTimersByTimeAsync(49);
  order.push('first');
  await vi.advanceTimersByTimeAsync(1);
  await second;

  const sleeper = begin();
  await vi.advanceTimersByTimeAsync(50);
  await sleeper;
  const third = inOneTab(turn, async () => void order.push('third'));
  await vi.advanceTimersByTimeAsync(15_000);
  await third;
  expect(order).toEqual(['first', 'second', 'third']);
});
