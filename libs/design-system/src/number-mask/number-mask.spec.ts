import { createMask } from './mask-for-pattern';
import { NumberMask, type NumberParams } from './number-mask';
import { type TextMask, compareTexts } from './text-mask';

/** A field as the browser drives it: "|" is the caret, "<" and ">" are Backspace and Delete, "[…]" is pasted. */
function use(mask: TextMask, keys: string, start = '|') {
  let [head, tail] = start.split('|');
  for (const [, pasted, key] of keys.matchAll(/\[(.*?)\]|(.)/gu)) {
    const before = head + tail;
    if (key === '<') head = head.slice(0, -1);
    else if (key === '>') tail = tail.slice(1);
    else head += pasted ?? key;
    const { text, caret } = mask.shape(compareTexts(before, { text: head + tail, caret: head.length }, key === '>'));
    [head, tail] = [text.slice(0, caret), text.slice(caret)];
  }
  return { field: `${head}|${tail}`, form: mask.read(head + tail) };
}

const wallet: NumberParams = { thousandSeparator: '', decimalSeparator: '.', leadZero: true };
const german: NumberParams = { thousandSeparator: '.', decimalSeparator: ',' };

it.each<[string, NumberParams, string, string, string]>([
  ['separator.2', wallet, '10,50', '10.50|', '10.50'],
  ['separator.2', wallet, '[10,50]', '10.50|', '10.50'],
  ['separator.2', {}, '1234.5', '1,234.5|', '1234.5'],
  ['separator.0', wallet, '15.7', '15.|', '15'],
  ['separator.0', { transform: (text) => text.split('.')[0] }, '15.7', '15.|', '15'],
  ['separator.2', {}, '[1.234,50]', '1,234.50|', '1234.50'],
  ['separator.2', {}, '[$1,234.50]', '1,234.50|', '1234.50'],
  ['separator.2', {}, '[1,234]', '1,234|', '1234'],
  ['separator.2', {}, '[1.234.567]', '1,234,567|', '1234567'],
  ['separator.5', {}, '[1,234]', '1.234|', '1.234'],
  ['separator.2', {}, '[0,125]', '0.12|', '0.12'],
  ['separator.0', {}, '[15.7]', '15|', '15'],
  ['separator.2', german, '1234.5', '1.234,5|', '1234.5'],
  ['separator.2', {}, '١٢٫٥', '12.5|', '12.5'],
  ['separator.2', {}, '[−28.69]', '28.69|', '28.69'],
  ['separator.2', { allowNegativeNumbers: true }, '[−28.69]', '-28.69|', '-28.69'],
  ['separator.2', {}, '1.2.345x', '1.23|', '1.23'],
  ['separator.2', {}, '.5', '0.5|', '0.5'],
  ['separator.2', {}, '007', '7|', '7'],
  ['separator', {}, '12345678901234567.123', '12,345,678,901,234,567.123|', '12345678901234567.123'],
  ['099.00', {}, '1234,567', '123.56|', '123.56'],
])('%s %o: %s shows %s and gives the form "%s"', (pattern, params, keys, field, form) => {
  expect(use(createMask(pattern, params), keys)).toEqual({ field, form });
});

it.each<[string, string, string, NumberParams?]>([
  ['1,|234', '<', '|234'],
  ['1|,234', '>', '1|34'],
  ['0.|5', '<', '|5'],
  ['0|.', '>', '0|'],
  ['0|.25', '7', '7|.25'],
  ['12|.50', '.', '12.|50'],
  ['1|2.50', ',', '1|2.50'],
  ['|123', '0', '|123'],
  ['|123', '0', '1|23', { guardsFirstDigit: true }],
  ['12|.5', '3', '123.|5', { separatorLimit: 3 }],
  ['12|3.45', '9', '129.|45', { separatorLimit: 3 }],
  ['12,345|', '6', '12,345|', { separatorLimit: 5 }],
  ['|12,345', '6', '6|1,234', { separatorLimit: 5 }],
  ['12|', '[9999]', '12,999|', { separatorLimit: 5 }],
  ['1|', '[,234]', '1,234|', { decimals: 2 }],
  ['$1,234|', '5', '$12,345|', { prefix: '$' }],
  ['|$12', '5', '$5|12', { prefix: '$' }],
  ['$1|', '<', '|', { prefix: '$' }],
  ['12|', '3', '12|', { maskRegExp: /^\d{0,2}$/ }],
  ['-12,345|', '6', '-12,345|', { separatorLimit: 5, allowNegativeNumbers: true }],
])('%s with %s becomes %s', (start, keys, field, params = {}) => {
  expect(use(new NumberMask(params), keys, start).field).toBe(field);
});

it.each<[NumberParams, string | number, string]>([
  [{}, '1234.5', '1,234.5'],
  [wallet, '1234.5', '1234.50'],
  [{}, 8.999999999999998, '9'],
  [{}, 1.234, '1.23'],
  [{}, '-5', '-5'],
  [german, 1234.5, '1.234,5'],
])('%o shows %s of the form as %s', (params, value, text) => {
  expect(createMask('separator.2', params).show(value)).toBe(text);
});

it.each([
  ['00/00/0000', '12032024', '12/03/2024|'],
  ['00/00/0000', '1/2/2024', '01/02/2024|'],
  ['00/00/0000', '[1.2.2024]', '01/02/2024|'],
  ['00/00/0000', '1203<<', '12|'],
  ['d0/M0/0000', '4132024', '04/12/024|'],
  ['d0/M0/0000 - d0/M0/0000', '0102202403042024', '01/02/2024 - 03/04/2024|'],
])('%s: %s shows %s', (pattern, keys, field) => {
  expect(use(createMask(pattern, {}), keys).field).toBe(field);
});

it('takes a date that is pasted over another', () => {
  const edit = compareTexts('05/05/2024', { text: '06/05/2024', caret: 10 });
  expect(createMask('00/00/0000', {}).shape(edit).text).toBe('06/05/2024');
});
