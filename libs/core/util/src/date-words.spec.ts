import { createDateFormat, writeUnit } from './date-words';

const christmas = new Date(2026, 11, 25, 9, 5);

it.each([
  ['mn', 'Ба, 12-р сар 25', 'Баасан', '3 цаг'],
  ['si-u-nu-latn', 'සිකු, දෙසැ 25', 'සිකුරාදා', 'පැය 3'],
  ['uz-u-nu-latn-ca-gregory', 'Jum 25 dek', 'juma', '3 soat'],
  ['de', 'Fr., 25. Dez.', 'Freitag', '3 Stunden'],
])('writes dates and times in %s, whatever the browser knows', (locale, day, weekday, hours) => {
  expect(createDateFormat(locale, { weekday: 'short', day: 'numeric', month: 'short' }).format(christmas)).toBe(day);
  expect(createDateFormat(locale, { weekday: 'long' }).format(christmas)).toBe(weekday);
  expect(writeUnit(3, 'hour', locale)).toBe(hours);
});

it('leaves figures as they are', () => {
  const options = { month: '2-digit', day: '2-digit', hour: '2-digit', minute: '2-digit', hourCycle: 'h23' } as const;
  expect(createDateFormat('uz', options).format(christmas)).toBe('25/12, 09:05');
});
