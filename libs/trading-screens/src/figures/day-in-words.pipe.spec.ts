import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTestTexts } from '@wv/testing';
import { DayInWordsPipe } from './day-in-words.pipe';

@Component({ imports: [DayInWordsPipe], template: `{{ day | dayInWords }}` })
class Heading {
  protected readonly day = new Date(2026, 11, 31);
}

it('names the year of a day once it is over, also on a page that stays open', () => {
  vi.useFakeTimers({ now: new Date(2026, 11, 31, 23, 59, 30) });
  TestBed.configureTestingModule({ providers: [provideTestTexts({ history_today: 'Today' })] });
  const { nativeElement } = TestBed.createComponent(Heading);
  const read = () => {
    TestBed.tick();
    return nativeElement.textContent;
  };
  expect(read()).toBe('Today');
  vi.advanceTimersByTime(60_000);
  expect(read()).toBe('Thursday, 31 December 2026');
  vi.useRealTimers();
});
