import assert from 'node:assert/strict';
import { globSync, readFileSync } from 'node:fs';
import { test } from 'node:test';
import { applications, libraryOf } from './applications.ts';

test('a library that belongs to one application is imported by that one alone', () => {
  const { paths }: { paths: Record<string, [string]> } = JSON.parse(readFileSync('tsconfig.built.json', 'utf8')).compilerOptions;
  for (const [library, [index]] of Object.entries(paths).filter(([name]) => name.startsWith('@feature/'))) {
    const imports = (name: string) =>
      globSync(`${applications[name]}/src/**/*.ts`).some((file) => readFileSync(file, 'utf8').includes(`'${library}'`));
    const owners = Object.keys(applications).filter((name) => index.startsWith(`./dist/${libraryOf(name)}/`));
    assert.deepEqual(Object.keys(applications).filter(imports), owners, `${library}: see the applications' application.json`);
    assert.equal(owners.length, 1);
  }
});
