import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TranslocoService } from '@jsverse/transloco';
import { Today } from '@wv/domains/shared/ui';
import { RelativeTimeAgoDateFormatPipe } from './relative-age.pipe';

it.each([
  ['23 hours, yesterday', new Date(2026, 4, 11, 6), 'hours 23'],
  ['30 hours, the day before yesterday', new Date(2026, 4, 10, 23), 'days 2'],
  ['a week', new Date(2026, 4, 5, 5), 'weeks 1'],
  ['a moment of a clock that is ahead', new Date(2026, 4, 12, 5, 1), 'minutes 0'],
])('counts days as the headings do: %s', (_, moment, age) => {
  const translate = (_key: string, params: object) => Object.entries(params).flat().join(' ');
  TestBed.configureTestingModule({
    providers: [
      RelativeTimeAgoDateFormatPipe,
      { provide: Today, useValue: { now: signal(+new Date(2026, 4, 12, 5)) } },
      { provide: TranslocoService, useValue: { translate } },
    ],
  });
  expect(TestBed.inject(RelativeTimeAgoDateFormatPipe).transform(moment)).toBe(age);
});
