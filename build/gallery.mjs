import { globSync, writeFileSync } from 'node:fs';
import { basename } from 'node:path';
import { writeIcons } from './icons.mjs';

/** Lists the gallery's parts, every "*.gallery.ts" of the design system in alphabetical order, and writes the icons it needs. */
const parts = globSync('libs/design-system/src/**/*.gallery.ts').sort();
const names = parts.map((file) => basename(file, '.gallery.ts'));
const inCamelCase = (name) => name.replace(/-(\w)/g, (_, letter) => letter.toUpperCase());

writeFileSync(
  'dev/gallery/sections.ts',
  [
    '// Written by build/gallery.mjs.',
    ...parts.map((file, at) => `import ${inCamelCase(names[at])} from '../../${file.replace(/\.ts$/, '')}';`),
    '',
    'export const sections = {',
    ...names.map((name) => (name.includes('-') ? `  '${name}': ${inCamelCase(name)},` : `  ${name},`)),
    '};',
    '',
  ].join('\n'),
);
writeIcons('.cache/icons');
