import assert from 'node:assert/strict';
import { globSync, readFileSync } from 'node:fs';
import test from 'node:test';
import { readTable } from './icons.mjs';

test('every icon has a drawing', () => {
  const drawn = new Set(readTable().map(({ name }) => name));
  const files = globSync('{libs,shell,remotes}/**/*.{ts,html}', { exclude: ['**/node_modules/**', '**/*.{spec,gallery}.ts'] });
  const missing = files.flatMap((file) => {
    const source = readFileSync(file, 'utf8');
    const named = source.matchAll(/(?:<wv-ion-icon[^>]*?\sname|\sicon)="([\w-]+)"|\bicon: '([\w-]+)'/g);
    return [...named]
      .map(([, inMarkup, inCode]) => inMarkup ?? inCode)
      .flatMap((name) => (drawn.has(name) ? [] : `${name} (${file})`));
  });
  assert.ok(
    !missing.length,
    `Choose one of libs/design-system/icons/icons.tsv, or add a line there:\n  ${missing.join('\n  ')}\n`,
  );
});
