import { stripVTControlCharacters } from 'node:util';

/** The names of the tests that have failed, from what Node's test runner or Vitest has printed. */
export function findFailedTests(output: string) {
  const lines = stripVTControlCharacters(output).split('\n');
  const names = lines.map((line) => /^\s*(?:✖ (?!failing tests:)|FAIL\s+)(.+?)(?: \([\d.]+ms\))?\s*$/.exec(line)?.[1]);
  return [...new Set(names.filter(Boolean))];
}

/** The files of those tests; none where something else went wrong as well, so that everything has to run again. */
export function findFailedFiles(output: string) {
  const text = stripVTControlCharacters(output);
  if (/unhandled error|too many presses/i.test(text)) return [];
  const places = text.matchAll(/^(?:test at (.+):\d+:\d+|\s*FAIL\s.*?(\S+\.spec\.ts)\b.*)$/gm);
  const files = [...new Set(Array.from(places, ([, journey, spec]) => journey ?? spec))];
  return files.every((file) => /\.(test|spec)\.\w+$/.test(file)) ? files : [];
}
