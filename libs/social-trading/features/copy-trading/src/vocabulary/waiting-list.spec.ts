import { HttpTestingController } from '@angular/common/http/testing';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Dispatcher, Events } from '@ngrx/signals/events';
import { provideTestGateway } from '@wv/testing';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import { SocialTradingNotifyEffects, notifyEvents } from './social-trading-notify.effects';

it.each([
  { answer: { status: 200, statusText: 'OK' }, messages: ['[API/Users] Init Users', notifyEvents.notifySuccess.type] },
  { answer: { status: 500, statusText: 'Broken' }, messages: [notifyEvents.notifyFailure.type] },
])('joins the waiting list, and after a $answer.status tells $told', ({ answer, messages }) => {
  const clientId = signal<string | null>('willa');
  TestBed.configureTestingModule({ providers: [provideTestGateway(), provideAuthServiceMock({ clientId })] });
  TestBed.inject(SocialTradingNotifyEffects);
  const received: string[] = [];
  TestBed.inject(Dispatcher).dispatch(notifyEvents.notify({ role: 'manager' }));
  TestBed.inject(Events)
    .on()
    .subscribe(({ type }) => received.push(type));
  const joining = TestBed.inject(HttpTestingController).expectOne(({ url }) => url.endsWith('/user/waiting-list'));
  expect(joining.request.body).toEqual({ role: 'manager' });
  joining.flush({ data: {} }, answer);
  expect(received).toEqual(messages);
});
