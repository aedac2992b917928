import { awakened } from './comeback';

it('tells of a sleep before the first press after it reaches anything, and never of a calm hour', () => {
  vi.useFakeTimers();
  const heard: string[] = [];
  const following = awakened().subscribe(() => heard.push('awake'));
  const press = () => document.body.dispatchEvent(new Event('pointerdown', { bubbles: true }));
  document.body.addEventListener('pointerdown', () => heard.push('pressed'), { once: true });
  vi.advanceTimersByTime(3_600_000);
  expect(heard).toEqual([]);
  vi.setSystemTime(Date.now() + 5 * 3_600_000); // the clock that only counts on has stood still
  press();
  expect(heard).toEqual(['awake', 'pressed']);
  vi.advanceTimersByTime(60_000);
  expect(heard).toHaveLength(2);
  following.unsubscribe();
  vi.useRealTimers();
});
