import { FormControl } from '@angular/forms';
import type { FormField } from './form-field';
import { renewAnswers } from './renew-answers';

const fieldWith = (defaultValue: unknown, value: unknown) =>
  ({ name: 'half_price', type: 'currency', defaultValue, formControl: new FormControl(value) }) as unknown as FormField;

it.each([
  ['takes over what was changed elsewhere', 5, 5, 10, 10],
  ['leaves what a script has worked out here, though an earlier result of it was kept meanwhile', undefined, 20, 10, 20],
])('%s', (_, before, shown, latest, expected) => {
  const field = fieldWith(before, shown);
  const renewed = renewAnswers([field], [fieldWith(latest, null)]);
  expect([field.formControl?.value, renewed.length]).toEqual([expected, Number(shown !== expected)]);
});
