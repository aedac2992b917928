import { globSync, readFileSync } from 'node:fs';

/** In "[name]="isOpen() ? 'eye' : 'eye-off'"", the texts after "?" and ":" are names, and so is a text alone. */
const readBound = (expression: string) => [...expression.matchAll(/(?:^|[?:])\s*'([^']+)'/g)].map(([, name]) => name);

it('every icon that a template names is in the table', () => {
  const rows = readFileSync('libs/design-system/icons/icons.tsv', 'utf8').trim().split('\n');
  const names = new Set(rows.map((row) => row.split('\t')[0].replace(/.*\/|\.\w+$/g, '')));
  const files = globSync('{libs,shell,remotes}/**/*.{ts,html}', { exclude: ['**/__screenshots__'] });
  const unknown = files.flatMap((file) => {
    const icons = readFileSync(file, 'utf8').matchAll(/<wv-ion-icon\b[^>]*?\s(\[?)name\]?="([^"]+)"/g);
    const used = [...icons].flatMap(([, bound, text]) => (bound ? readBound(text) : [text]));
    return used.filter((name) => !names.has(name)).map((name) => `${name} in ${file}`);
  });
  expect(unknown).toEqual([]);
});
