import assert from 'node:assert/strict';
import { spawnSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { test } from 'node:test';
import { findFailedFiles, findFailedTests } from './failed-tests.ts';

test('names a failed journey and its file once, and none that passed', () => {
  mkdirSync('.cache', { recursive: true });
  const folder = mkdtempSync('.cache/failed-');
  const file = `${folder}/journey.test.mjs`;
  writeFileSync(
    file,
    `import { test } from 'node:test'; test('buys', () => { throw new Error('FAIL'); }); test('sells', () => undefined);`,
  );
  const { NODE_TEST_CONTEXT: _, ...env } = process.env;
  const { stdout } = spawnSync(process.execPath, ['--test', file], { encoding: 'utf8', env });
  rmSync(folder, { recursive: true });
  assert.deepEqual([findFailedTests(stdout), findFailedFiles(stdout)], [['buys'], [file]]);
});

test('names no file where one could not even begin', () => {
  assert.deepEqual(findFailedFiles('test at e2e/lane.ts:25:66\n✖ e2e/wallet.test.ts\ntest at e2e/news.test.ts:3:1\n✖ buys'), []);
});

test('names a failed unit test with its file', () => {
  const output =
    ' ✓ application  libs/a.spec.ts (1 test)\n\x1b[41m FAIL \x1b[49m application  libs/b.spec.ts > adds up\nError: no';
  assert.deepEqual(findFailedTests(output), ['application  libs/b.spec.ts > adds up']);
  assert.deepEqual(findFailedFiles(output), ['libs/b.spec.ts']);
  assert.deepEqual(findFailedFiles(`${output}\nVitest caught 1 unhandled error during the test run.`), []);
});
