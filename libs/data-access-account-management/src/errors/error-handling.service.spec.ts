import { TestBed } from '@angular/core/testing';
import { TranslocoService } from '@jsverse/transloco';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import { ErrorHandlingService } from './error-handling.service';

const reason = { target: 'account_name', message: 'Too short' };

it.each<[string, unknown, { fields?: string[]; toasts?: string[] }]>([
  ['a refused answer', { type: 'badUserInput', reason: [reason, { target: 'amount' }] }, { fields: ['account_name'] }],
  ['one that names no field', { type: 'badUserInput', reason: [reason, { message: 'No' }] }, { toasts: ['Try again'] }],
  ['one without a text', { type: 'badUserInput', reason: [{ target: 'amount' }] }, { toasts: ['Try again'] }],
  ['one without reasons', { type: 'badUserInput' }, { toasts: ['Try again'] }],
  ['another refusal', { type: 'accountNotActive' }, { fields: ['earlier'], toasts: ['Try again'] }],
  ['a lost connection', undefined, { fields: ['earlier'], toasts: ['Try again'] }],
])('shows %s', (_, body, { fields, toasts = [] }) => {
  const warning = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      ErrorHandlingService,
      { provide: NotificationController, useValue: { warning } },
      { provide: TranslocoService, useValue: { translate: () => 'Try again' } },
    ],
  });
  const errors = TestBed.inject(ErrorHandlingService);
  errors.handleExternalErrors({ type: 'badUserInput', reason: [{ target: 'earlier', message: 'No' }] }, 'failure');
  errors.handleExternalErrors(body, 'failure');
  expect(errors.externalErrors()?.map(({ inputName }) => inputName)).toEqual(fields);
  expect(warning.mock.calls).toEqual(toasts.map((content) => [{ content }]));
});
