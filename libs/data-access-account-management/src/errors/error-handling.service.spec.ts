import { TestBed } from '@angular/core/testing';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import { ErrorHandlingService } from './error-handling.service';

const reason = { target: 'account_name', message: 'Too short' };

it.each<[string, unknown, { fields?: string[]; toasts?: number }]>([
  ['a refused answer', { type: 'badUserInput', reason: [reason, { target: 'amount' }] }, { fields: ['account_name'] }],
  ['one that names no field', { type: 'badUserInput', reason: [reason, { message: 'No' }] }, { toasts: 1 }],
  ['one without a text', { type: 'badUserInput', reason: [{ target: 'amount' }] }, { toasts: 1 }],
  ['one without reasons', { type: 'badUserInput' }, { toasts: 1 }],
  ['another refusal', { type: 'accountNotActive' }, { fields: ['earlier'], toasts: 1 }],
  ['a lost connection', undefined, { fields: ['earlier'], toasts: 1 }],
])('shows %s', (_, body, { fields, toasts = 0 }) => {
  const warning = vi.fn();
  TestBed.configureTestingModule({
    providers: [ErrorHandlingService, { provide: NotificationController, useValue: { warning } }],
  });
  const errors = TestBed.inject(ErrorHandlingService);
  errors.handleExternalErrors({ type: 'badUserInput', reason: [{ target: 'earlier', message: 'No' }] }, 'failure');
  errors.handleExternalErrors(body, 'failure');
  expect(errors.externalErrors()?.map(({ inputName }) => inputName)).toEqual(fields);
  expect(warning.mock.calls.map(([{ text }]) => text)).toEqual(Array(toasts).fill('failure'));
});
