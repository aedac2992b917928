import assert from 'node:assert/strict';
import { globSync, readFileSync } from 'node:fs';
import test from 'node:test';

test('markup on a page stays inside its box', () => {
  const open = globSync('{libs,shell,remotes}/**/*.{ts,html}', { exclude: ['**/*.spec.ts'] }).flatMap((file) =>
    [...readFileSync(file, 'utf8').matchAll(/<[\w-]+(?=\s)[^<>]*\[innerHTML\]="([^"]*)"[^<>]*>/g)]
      .filter(([tag, text]) => !/class="([^"]* )?markup\b/.test(tag) && !text.includes('safeInnerHtml'))
      .map(([tag]) => `${file}: ${tag.replace(/\s+/g, ' ')}`),
  );
  assert.deepEqual(
    open,
    [],
    'Give an element with [innerHTML] the class "markup": it keeps what the gateway sends from covering the page',
  );
});
