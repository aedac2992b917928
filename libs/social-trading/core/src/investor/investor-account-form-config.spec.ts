import { FormControl } from '@angular/forms';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import { InvestorAccountFormConfig, createField } from './investor-account-form-config';

const dependent = { type: 'text', name: 'code', js_visibility: { method: 'm', depends_on_fields: ['a', 'b'] } };
const fits = (field: FormlyFieldConfig, name: string, value: unknown): boolean =>
  (field.validators as Record<string, { expression: (control: FormControl) => boolean }>)[name].expression(
    new FormControl(value),
  );

it('shows four kinds of elements, with the answers that they begin with', () => {
  const elements = [
    { type: 'paragraph', text: 'Hello' },
    { type: 'select', name: 'left out' },
    { type: 'text', name: 'code', value: 'X' },
    { type: 'checkbox', name: 'agree', value: false, label: 'I agree' },
  ];
  const form = InvestorAccountFormConfig.create({ sections: [{ pages: [{ rows: [{ elements }] }] }] });
  const [{ fieldGroup = [] }] = form.fields;
  expect(fieldGroup.map(({ type, className, wrappers }) => [type, className, wrappers])).toEqual([
    ['label', 'mb-1', undefined],
    ['wv-ion-input', 'col-span-full profile-username', undefined],
    ['checkbox', 'mt-2', []],
  ]);
  expect(form.model).toMatchObject({ code: 'X', agree: false });
  const copy = form.clone();
  copy.model['code'] = 'Y';
  expect(form.model['code']).toBe('X');
});

it.each([
  { name: 'required', value: false, is: false },
  { name: 'required', value: true, is: true },
  { name: 'minlength', value: 'ab', is: false },
  { name: 'minlength', value: '', is: true },
  { name: 'maxlength', value: 'abcdef', is: false },
])('"$value" passes $name: $is', ({ name, value, is }) => {
  const validations = [
    { name: 'minlength', value: '3', message: 'Longer' },
    { name: 'maxlength', value: '5', message: 'Shorter' },
  ];
  expect(fits(createField({ type: 'text', name: 'code', required: true, validations })[0], name, value)).toBe(is);
});

it('hides a field until all that it depends on is switched on', () => {
  const [field] = createField(dependent);
  const isHidden = (model: object) => (field.expressions?.['hide'] as (field: FormlyFieldConfig) => boolean)({ model });
  expect([{}, { a: true }, { a: true, b: true }].map(isHidden)).toEqual([true, true, false]);
});
