import { inOneTab } from './in-one-tab';

afterEach(() => vi.useRealTimers());

/** A tab that has begun its task and ends it when told to. */
async function begin(): Promise<() => void> {
  return new Promise((hasBegun) => {
    void inOneTab('renewal', () => new Promise<void>((end) => hasBegun(end)));
  });
}

it('lets one tab after the other, but waits for none that sleeps', async () => {
  vi.useFakeTimers();
  const order: string[] = [];
  const end = await begin();
  const second = inOneTab('renewal', async () => void order.push('second'));
  order.push('first');
  end();
  await second;

  await begin();
  const third = inOneTab('renewal', async () => void order.push('third'));
  await vi.advanceTimersByTimeAsync(15_000);
  await third;
  expect(order).toEqual(['first', 'second', 'third']);
});
