import { globSync, readFileSync } from 'node:fs';
import { parse } from 'acorn';
import { full } from 'acorn-walk';
import { textOf } from './names.mjs';

/** From each name that a feature application exposes to the built file that holds the module. */
export function exposedFiles(folder) {
  const [file] = globSync('exposed*.js', { cwd: folder });
  const code = readFileSync(`${folder}/${file}`, 'utf8');
  const files = {};
  full(parse(code, { ecmaVersion: 2022, sourceType: 'module' }), ({ type, key, value }) => {
    const name = key?.value ?? '';
    if (type === 'Property' && String(name).startsWith('./')) files[name] = textOf(value.body.source);
  });
  if (!Object.keys(files).length) throw new Error(`${file} exposes nothing.`);
  return files;
}
