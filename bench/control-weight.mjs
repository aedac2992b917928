import { execFileSync } from 'node:child_process';
import { globSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { gzipSync } from 'node:zlib';

/**
 * What a page loads for one control alone, without the packages that every page has anyway. A control may stand on blocks
 * of the kit, but must not bring a control that it does not show.
 */
const controls = {
  button: ['dropdown', 'datepicker', 'text-input', 'modal', 'tooltip'],
  dropdown: ['datepicker', 'multi-dropdown', 'modal'],
  datepicker: ['dropdown', 'multi-dropdown', 'modal'],
};

for (const [control, strangers] of Object.entries(controls)) {
  const folder = `.cache/weight/${control}`;
  mkdirSync(folder, { recursive: true });
  writeFileSync(`${folder}/main.ts`, `export * from '../../../libs/design-system/src/${control}';\n`);
  writeFileSync(`${folder}/tsconfig.json`, '{ "extends": "../../../tsconfig.json", "files": ["main.ts"] }\n');
  execFileSync(
    'ng',
    [
      ...['build', 'gallery', '--optimization', '--stats-json', `--browser=${folder}/main.ts`],
      ...[`--ts-config=${folder}/tsconfig.json`, `--output-path=${folder}/built`],
      ...['@angular/*', '@ionic/*', 'rxjs', 'date-fns', '@date-fns/*'].map((name) => `--external-dependencies=${name}`),
    ],
    { stdio: 'pipe' },
  );

  const scripts = globSync(`${folder}/built/browser/*.js`).map((file) => readFileSync(file));
  const { outputs } = JSON.parse(readFileSync(`${folder}/built/browser-stats.json`, 'utf8'));
  const inputs = Object.values(outputs).flatMap((output) => Object.keys(output.inputs));
  const brought = strangers.filter((name) => inputs.some((file) => file.includes(`design-system/src/${name}/`)));
  const [size, compressed] = [scripts, scripts.map((script) => gzipSync(script))].map(
    (files) => `${(files.reduce((sum, { length }) => sum + length, 0) / 1024).toFixed(1)} KB`,
  );
  console.log(`${control.padEnd(12)} ${size.padStart(9)} ${compressed.padStart(9)} compressed ${brought.join(', ')}`);
  if (brought.length) process.exitCode = 1;
}
