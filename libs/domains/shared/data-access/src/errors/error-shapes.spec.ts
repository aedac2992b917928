import { HttpErrorResponse } from '@angular/common/http';
import { BaseErrorType, isHttpErrorWithBodyFactory, isTargetedReasonArray } from './error-shapes';

it.each([
  ['a listed refusal', new HttpErrorResponse({ error: { type: 'unauthorized' } }), true],
  ['a refusal of another area', new HttpErrorResponse({ error: { type: 'tokenExpired' } }), false],
  ['a body of text', new HttpErrorResponse({ error: 'unauthorized' }), false],
  ['a lost connection', new HttpErrorResponse({ error: null }), false],
  ['an error from elsewhere', { error: { type: 'unauthorized' } }, false],
])('recognises %s', (_, error, expected) => {
  expect(isHttpErrorWithBodyFactory(BaseErrorType)(error)).toBe(expected);
});

it.each([
  [[], true],
  [[{ target: 'email' }, { target: 'name', message: 'Too long' }], true],
  [[{ target: 'email' }, { target: '' }], false],
  [[null], false],
  [undefined, false],
])('takes %j for refused fields: %s', (value, expected) => {
  expect(isTargetedReasonArray(value)).toBe(expected);
});
