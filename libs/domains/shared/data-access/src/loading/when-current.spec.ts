import { NEVER, type Observable, of, throwError } from 'rxjs';
import { whenCurrent } from './when-current';

it.each<[string, Observable<unknown>, number]>([
  ['an answer', of('ready'), 0],
  ['a failure', throwError(() => new Error('The line is cut')), 0],
  ['a silent gateway', NEVER, 3000],
])('lets clients go on after %s', async (_, reading, wait) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const passed = vi.fn();
  void whenCurrent(reading).then(passed);
  await vi.advanceTimersByTimeAsync(wait);
  expect(passed).toHaveBeenCalledOnce();
});
