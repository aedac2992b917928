import { stripVTControlCharacters } from 'node:util';

/** The names of the tests that have failed, from what Node's test runner or Vitest has printed. */
export function findFailedTests(output) {
  const lines = stripVTControlCharacters(output).split('\n');
  const names = lines.map((line) => /^\s*(?:✖ (?!failing tests:)|FAIL\s+)(.+?)(?: \([\d.]+ms\))?\s*$/.exec(line)?.[1]);
  return [...new Set(names.filter(Boolean))];
}
