import { formatMsDuration } from './offered/format-ms-duration';
import { applyClassToProperties } from './offered';
import { EMAIL_VALIDATION_REGEX, formatBytes, truncate } from './texts';

it.each<[Parameters<typeof formatBytes>, string]>([
  [[1536], '2KB'],
  [[1536, true, 1], '1.5KB'],
  [[1023, true, 1], '1023Bytes'],
  [[1024], '1KB'],
  [[2_097_152, false], '2'],
  [[0], '0 Bytes'],
  [[NaN, false], '0'],
])('writes %j bytes as %s', (input, text) => {
  expect(formatBytes(...input)).toBe(text);
});

it.each([
  [3_661_000, '1 hour, 1 minute, 1 second'],
  [-1500, '1 second, 500 milliseconds'],
  [172_800_000, '2 days'],
  [0, ''],
])('writes %i ms as "%s"', (ms, text) => {
  expect(formatMsDuration(ms)).toBe(text);
});

it('shortens only what is too long, and never cuts a sign in two', () => {
  expect(truncate('statement', 9, 'middle')).toBe('statement');
  expect((['start', 'middle', 'end'] as const).map((position) => truncate('statement', 5, position))).toEqual([
    '…ment',
    'st…nt',
    'stat…',
  ]);
  expect(truncate('😀😀😀', 2, 'end')).toBe('😀…');
});

it.each([
  ["o'neil+fx@mail.broker.example", true],
  ['a@b', false],
  ['a..b@c.example', false],
  ['a@-c.example', false],
  ['a@c.example ', false],
])('takes %j as an e-mail address: %s', (text, valid) => {
  expect(EMAIL_VALIDATION_REGEX.test(text)).toBe(valid);
});

it('shows parameters in a class and lets no markup in with them', () => {
  expect(applyClassToProperties({ name: '<img src=x onerror="a()">', price: 1.5 }, 'strong')).toEqual({
    name: '<span class="strong">&lt;img src=x onerror=&quot;a()&quot;&gt;</span>',
    price: '<span class="strong">1.5</span>',
  });
});
