import { FormControl, FormGroup } from '@angular/forms';
import type { FormElement, ValidationRule } from '../description/form-description';
import {
  type Check,
  buildBulletValidation,
  buildEqualTo,
  buildMaxLength,
  buildMinLength,
  buildRegexValidators,
  buildRequiredInner,
  chainValidators,
} from './checks';
import { buildDateValidators } from './date-checks';

const context = { warn: vi.fn(), bringForPatterns: vi.fn() };
const passes = (check: Check, value: unknown) => check(new FormControl(value));
const text = (...validations: ValidationRule[]): FormElement => ({ type: 'text', name: 'answer', validations });
const digits = { name: 'regex', value: '^\\d+$', message: 'Digits only' };

it.each<[unknown, boolean]>([
  ['', false],
  [' ', true],
  [null, false],
  [[], false],
  [['a'], true],
  [{}, false],
  [0, true],
  [true, false],
])('takes %j for a required answer: %s', (value, expected) => {
  expect(passes(buildRequiredInner(true), value)).toBe(expected);
  expect(passes(buildRequiredInner(false), value)).toBe(true);
});

it('lets every optional answer be empty, whatever else it is checked for', () => {
  const { checks } = buildRegexValidators(text(digits), context);
  const optional = [
    checks['regex-0'],
    buildMinLength(3),
    buildMaxLength(0),
    buildBulletValidation([{ value: '\\d' }], context),
    buildEqualTo({ name: 'equalTo', value: 'other' }, context),
  ];
  for (const empty of [null, undefined, '']) expect(optional.every((check) => passes(check, empty))).toBe(true);
  expect([passes(checks['regex-0'], '12a'), passes(checks['regex-0'], ' 12 ')]).toEqual([false, true]);
  expect([passes(buildMinLength(3, true), '  a  '), passes(buildMinLength(1, true), ' ')]).toEqual([false, false]);
});

it('goes on without a pattern or a field that is not there, and tells the developers', () => {
  const { checks } = buildRegexValidators(text({ name: 'regex', value: '(' }), context);
  expect(passes(checks['regex-0'], 'anything')).toBe(true);
  const again = new FormControl('b');
  const form = new FormGroup({ again, password: new FormControl('a') });
  expect(buildEqualTo({ name: 'equalTo', value: 'password' }, context)(again)).toBe(false);
  expect(buildEqualTo({ name: 'equalTo', value: 'gone' }, context)(again)).toBe(true);
  expect(form.valid && context.warn.mock.calls.length).toBe(2);
});

it('reports one failure at a time', () => {
  const checks = chainValidators([
    ['regex-0', buildRegexValidators(text(digits), context).checks['regex-0']],
    ['bulletValidation', buildBulletValidation([{ value: '.{4}' }], context)],
  ]);
  const failing = (value: string) => Object.keys(checks).filter((name) => !passes(checks[name], value));
  expect([failing('a'), failing('12'), failing('1234')]).toEqual([['regex-0'], ['bulletValidation'], []]);
});

it.each<[string, string, boolean | null]>([
  ['date', '31/02/2024', false],
  ['date', '', null],
  ['afterThanOrEqualToDate', '01/01/2000', true],
  ['afterDate', '01/01/2000', false],
  ['beforeDate', '31/12/1999', true],
  ['beforeThanOrEqualToDate', '02/01/2000', false],
])('judges by "%s" that %j is fine: %s', (name, value, expected) => {
  const { dateValidators } = buildDateValidators(text({ name, value: '2000-01-01' }));
  expect(dateValidators[name].expression(new FormControl(value))).toBe(expected);
});
