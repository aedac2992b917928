import assert from 'node:assert/strict';
import test from 'node:test';
import { compareLanguages, findFault } from './translations.ts';

test('translations fill in the same values, keep the markup, and have every plural form of their language', () => {
  const wrong = compareLanguages().flatMap(({ language, unknown, wrong }) =>
    [...unknown.map((key) => `${key} has no English text`), ...wrong].map((fault) => `${language.code}: ${fault}`),
  );
  assert.ok(!wrong.length, `Mend these texts in languages/, or run "npm run texts -- --tidy":\n  ${wrong.join('\n  ')}\n`);
});

test('a fault in a translation is found', () => {
  const days = '{n, plural, one {# day} other {# days}} left';
  const cases = [
    ['Hello {{ name }}', 'Hallo', 'de'],
    ['Read <b>this</b>', 'Lies <i>das</i>', 'de'],
    [days, 'zostało {n, plural, one {# dzień} other {# dni}}', 'pl'],
    ['Up to 50%', 'حتى 50%', 'ar'],
  ];
  for (const [english, text, iso] of cases) assert.ok(findFault(english, text, iso), text);
  assert.equal(findFault(days, 'noch {n, plural, one {# Tag} other {# Tage}}', 'de'), undefined);
  assert.equal(findFault(days, 'あと{n, plural, other {#日}}', 'ja'), undefined);
});
