import { readFileSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import { filesWith } from './opening.ts';

/**
 * Sets of built files that pages load only together, each by the name that it gets as one file. The bundler keeps them apart where
 * something needs less that no page loads: `offered`, an entry, or what answers events. Files that are `joined` already are left
 * out.
 */
export function findTogether(entries: Record<string, string>, offered: string, joined: readonly string[]) {
  const starts = new Set(Object.values(entries));
  const users = new Map<string, string[]>();
  for (const start of starts) {
    if (start === offered || basename(start).startsWith('vocabulary-')) continue;
    for (const file of filesWith([start])) {
      if (!users.has(file)) deferredBy(file).forEach((later) => starts.add(later));
      users.set(file, [...(users.get(file) ?? []), start]);
    }
  }
  for (const file of joined) users.delete(file);
  const sets = [...Map.groupBy(users.keys(), (file) => users.get(file)?.join()).values()];
  const nameOf = (files: string[]) => {
    const main = files.find((file) => starts.has(file)) ?? files[0];
    return Object.keys(entries).find((name) => entries[name] === main) ?? basename(main, '.js');
  };
  return Object.fromEntries(sets.filter(({ length }) => length > 1).map((files) => [nameOf(files), files]));
}

const deferredBy = (file: string) =>
  Array.from(readFileSync(file, 'utf8').matchAll(/import\(.\.\/([\w.-]+)/g), ([, name]) => join(dirname(file), name));
