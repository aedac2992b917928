import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { NotSentError, SchemaValidationError } from '@wv/core/data-access';
import { setUpTrading } from '../testing/trading';
import { ErrorHandlerService } from './error-handler.service';

const refusal = (type?: string) => new HttpErrorResponse({ status: 400, error: { type } });

it.each([
  {
    why: 'a refusal that has words',
    error: refusal('orderLimitReached'),
    told: ['error: You have reached the maximum number of pending orders'],
  },
  { why: 'a gateway that is too busy', error: new HttpErrorResponse({ status: 429 }), told: ['warning: trading_not_sent'] },
  { why: 'any other refusal', error: refusal('duplicateAlert'), told: ['error: trading_refused'] },
  {
    why: 'an answer that got lost',
    error: new HttpErrorResponse({ status: 0 }),
    told: ['warning: trading_answer_lost_elsewhere 7'],
  },
  { why: 'an unreadable answer', error: new SchemaValidationError(), told: ['warning: trading_answer_lost_elsewhere 7'] },
  { why: 'a request that was stopped, as was told already', error: new NotSentError(), told: [] },
])('says that nothing has changed only if that is certain: $why', ({ error, told }) => {
  const { messages } = setUpTrading();
  TestBed.inject(ErrorHandlerService).handleErrors(error);
  expect(messages).toEqual(told);
});
