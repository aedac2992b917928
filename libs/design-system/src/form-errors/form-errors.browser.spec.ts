import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, Validators } from '@angular/forms';
import { page } from 'vitest/browser';
import { FormErrorsDirective } from '../offered/form-errors.directive';
import { formatFirstError } from './error-message';

it.each<[string, object, Record<string, string>, string]>([
  ['the limit', { min: { min: 10, actual: 4 } }, { min: 'Minimum {{value}}' }, 'Minimum 10'],
  ['members by name', { minlength: { requiredLength: 8 } }, { minlength: '{{requiredLength}}!' }, '8!'],
  ['the first error alone', { required: true, min: { min: 1 } }, { required: 'Needed', min: 'x' }, 'Needed'],
  ['a text as it is', { server: 'no' }, { server: 'Refused {{value}}' }, 'Refused {{value}}'],
  ['values literally', { pattern: { pattern: '$& $1' } }, { pattern: 'As {{value}}' }, 'As $& $1'],
  ['nothing for another error', { a: { a: 1 }, b: { most: 2 } }, { a: '{{a}} of {{most}}' }, '1 of '],
])('puts in %s', (_, errors, messages, text) => {
  expect(formatFirstError(errors, messages)).toBe(text);
});

@Component({
  imports: [FormErrorsDirective],
  template: '<p *wvFormErrors="control(); messages: { max: texts() }; let message = message">{{ message }}</p>',
})
class Amount {
  readonly control = signal(new FormControl(5, [Validators.required, Validators.max(10)]));
  readonly texts = signal('At most {{value}}');
}

it('follows the errors of the control that it is given, and of the next one', async () => {
  const { control, texts } = TestBed.createComponent(Amount).componentInstance;
  const message = page.getByRole('paragraph');

  control().setValue(20);
  await expect.element(message).toHaveTextContent('At most 10');
  const shown = message.element();
  control().setValue(null);
  await expect.element(message).toHaveTextContent('Field is required');
  expect(shown.isConnected).toBe(false);

  control.set(new FormControl(7, Validators.max(6)));
  await expect.element(message).toHaveTextContent('At most 6');
  texts.set('Too much');
  await expect.element(message).toHaveTextContent('Too much');
  control().setErrors(null);
  await expect.element(message).not.toBeInTheDocument();
});
