import { TestBed } from '@angular/core/testing';
import { provideTestTexts } from '@wv/testing';
import { CountdownHeaderComponent } from './countdown';

afterEach(() => vi.useRealTimers());

it('follows the clock, also after the device has slept', async () => {
  vi.useFakeTimers({ now: new Date('2025-10-17T10:00:00Z') });
  TestBed.configureTestingModule({ providers: [provideTestTexts({ open: '{{ minutes }}:{{ seconds }} left', over: 'Over' })] });
  const fixture = TestBed.createComponent(CountdownHeaderComponent);
  fixture.componentRef.setInput('countdown', { endDate: '2025-10-17T10:10:00Z', label: 'open', endedLabel: 'over' });
  const text = async (passed: number) => {
    await vi.advanceTimersByTimeAsync(passed);
    fixture.detectChanges();
    return fixture.nativeElement.textContent.trim();
  };
  fixture.detectChanges();
  expect(await text(1000)).toBe('09:59 left');
  vi.setSystemTime(new Date('2025-10-17T11:00:00Z'));
  expect(await text(1000)).toBe('Over');
});
