import { type Observable, defer, of } from 'rxjs';
import { cacheable, createCacheable } from './cacheable';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const counted = () => {
  let runs = 0;
  return defer(() => of(++runs));
};
const read = <T>(source: Observable<T>) => {
  let value: T | undefined;
  source.subscribe((next) => (value = next));
  return value;
};

it.each([
  ['cacheable', () => counted().pipe(cacheable(1000))],
  ['createCacheable', () => createCacheable(counted(), 1000).source],
])('%s runs its source once within the window', (_, create) => {
  const source = create();
  expect([read(source), read(source)]).toEqual([1, 1]);
  vi.advanceTimersByTime(1001);
  expect(read(source)).toBe(2);
});

it('asks anew after its cache was reset', () => {
  const { source, resetCache } = createCacheable(counted());
  read(source);
  resetCache();
  expect(read(source)).toBe(2);
});
