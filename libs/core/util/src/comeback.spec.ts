import { awakened, returned } from './comeback';

it.each(['pointermove', 'pointerdown'])('tells of a sleep before the first %s is heard, never of a calm hour', (sign) => {
  vi.useFakeTimers();
  const heard: string[] = [];
  const following = awakened().subscribe(() => heard.push('awake'));
  const press = () => document.body.dispatchEvent(new Event(sign, { bubbles: true }));
  document.body.addEventListener(sign, () => heard.push('pressed'), { once: true });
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

it('counts a device that wakes up with the page in view as one return', () => {
  vi.useFakeTimers();
  const heard = vi.fn();
  const following = returned().subscribe(heard);
  const comeBack = () => document.dispatchEvent(new Event('visibilitychange'));
  vi.setSystemTime(Date.now() + 3_600_000);
  comeBack();
  expect(heard).toHaveBeenCalledTimes(1);
  vi.advanceTimersByTime(1000);
  comeBack();
  expect(heard).toHaveBeenCalledTimes(2);
  // It woke up while the page was hidden, whose timers may then rest for a minute.
  vi.setSystemTime(Date.now() + 3_600_000);
  vi.advanceTimersToNextTimer();
  comeBack();
  expect(heard).toHaveBeenCalledTimes(4);
  following.unsubscribe();
  vi.useRealTimers();
});
