import { globSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { gzipSync } from 'node:zlib';
import { type Row, buildBeside } from './measure.ts';

/** A control may stand on blocks of the kit, but must not bring a control that it does not show. */
const controls = {
  button: { limit: 4, strangers: ['dropdown', 'datepicker', 'text-input', 'modal', 'tooltip'] },
  dropdown: { limit: 22, strangers: ['datepicker', 'multi-dropdown', 'modal'] },
  datepicker: { limit: 20, strangers: ['dropdown', 'multi-dropdown', 'modal'] },
};

/** What a page loads for one control alone, compressed, without the packages that every page has anyway. */
export default async function controlWeight(): Promise<Row[]> {
  const rows = [];
  for (const control of Object.entries(controls)) rows.push(...(await weigh(control)));
  return rows;
}

async function weigh([control, { limit, strangers }]: [string, { limit: number; strangers: string[] }]): Promise<Row[]> {
  const folder = `.cache/weight/${control}`;
  mkdirSync(folder, { recursive: true });
  writeFileSync(`${folder}/main.ts`, `export * from '../../../libs/design-system/src/${control}';\n`);
  writeFileSync(`${folder}/tsconfig.json`, '{ "extends": "../../../tsconfig.json", "files": ["main.ts"] }\n');
  await buildBeside(folder, [
    'gallery',
    '--optimization',
    '--stats-json',
    `--browser=${folder}/main.ts`,
    `--ts-config=${folder}/tsconfig.json`,
    `--output-path=${folder}/built`,
    ...['@angular/*', '@ionic/*', 'rxjs', 'date-fns', '@date-fns/*'].map((name) => `--external-dependencies=${name}`),
  ]);

  const sizes = globSync(`${folder}/built/browser/*.js`).map((file) => gzipSync(readFileSync(file)).length);
  const stats: { outputs: Record<string, { inputs: object }> } = JSON.parse(
    readFileSync(`${folder}/built/browser-stats.json`, 'utf8'),
  );
  const inputs = Object.values(stats.outputs).flatMap((output) => Object.keys(output.inputs));
  const brought = strangers.filter((name) => inputs.some((file) => file.includes(`design-system/src/${name}/`)));
  return [
    { name: `KB for the ${control} alone`, value: sizes.reduce((sum, size) => sum + size, 0) / 1024, limit },
    { name: `other controls that the ${control} brings ${brought}`.trim(), value: brought.length, limit: 0 },
  ];
}
