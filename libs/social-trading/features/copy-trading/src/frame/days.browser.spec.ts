import { HttpTestingController } from '@angular/common/http/testing';
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { moveTo, provideTestGateway, provideTestTexts } from '@wv/testing';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import { provideUserStoreMock } from '@wv/tokens/user';
import { ClosedPositionsStore } from '../portfolio/closed-positions.store';
import { MonthPipe } from '../strategies/month.pipe';
import { DayPipe } from './day.pipe';

@Component({
  imports: [DayPipe, MonthPipe],
  template: `due on {{ '2026-12-31' | day }}, since {{ '2021-03-01' | month }}, copied on {{ '2026-12-31T20:00:00Z' | day }}`,
})
class Dates {}

afterEach(() => moveTo());

it.each([
  ['America/New_York', '31/12/2026', '2026-12-30T05:00:00.000Z', '2027-01-01T04:59:59.999Z'],
  ['Asia/Bangkok', '01/01/2027', '2026-12-29T17:00:00.000Z', '2026-12-31T16:59:59.999Z'],
])('writes and asks for days as they are in %s', async (zone, copied, from, to) => {
  await moveTo(zone);
  TestBed.configureTestingModule({
    providers: [provideTestGateway(), provideTestTexts(), provideAuthServiceMock(), provideUserStoreMock()],
  });
  const { nativeElement } = TestBed.createComponent(Dates);
  await expect.poll(() => nativeElement.textContent).toBe(`due on 31/12/2026, since Mar 2021, copied on ${copied}`);

  TestBed.inject(ClosedPositionsStore).show({ from: '2026-12-30', to: '2026-12-31' });
  const { request } = TestBed.inject(HttpTestingController).expectOne(({ url }) => url.endsWith('/closed-positions'));
  expect([request.params.get('from'), request.params.get('to')]).toEqual([from, to]);
});
