import assert from 'node:assert/strict';
import { globSync, readFileSync } from 'node:fs';
import test from 'node:test';
import { readTable } from './icons.ts';

/** In "[name]="isOpen() ? 'eye' : 'eye-off'"", the texts after "?" and ":" are names, and so is a text alone. */
const readBound = (expression: string) => [...expression.matchAll(/(?:^|[?:])\s*'([^']+)'/g)].map(([, name]) => name);

/** Those in markup, and those of menus and tables, as in "icon: 'bell'". */
function* iconsIn(source: string) {
  for (const [, bound, text] of source.matchAll(/<wv-ion-icon\b[^>]*?\s(\[?)name\]?="([^"]+)"/g))
    yield* bound ? readBound(text) : [text];
  for (const [, inMarkup, inCode] of source.matchAll(/\sicon="([\w-]+)"|\bicon: '([\w-]+)'/g)) yield inMarkup ?? inCode;
}

test('every icon has a drawing', () => {
  const drawn = new Set(readTable().map(({ name }) => name));
  const files = globSync('{libs,shell,remotes}/**/*.{ts,html}', { exclude: ['**/{node_modules,__screenshots__}'] });
  const missing = files.flatMap((file) => {
    const unknown = [...iconsIn(readFileSync(file, 'utf8'))].filter((name) => !drawn.has(name));
    return unknown.map((name) => `${name} (${file})`);
  });
  assert.ok(
    !missing.length,
    `Choose one of libs/design-system/icons/icons.tsv, or add a line there:\n  ${missing.join('\n  ')}\n`,
  );
});
