import { cpSync, existsSync, globSync, mkdirSync, readFileSync, renameSync, rmSync, statSync } from 'node:fs';
import { dirname } from 'node:path';
import { web } from './applications.ts';
import { write } from './tools.ts';

/** In ms: how long a page may stay open, and ask for files of its own release. */
const LONGEST_VISIT = 30 * 24 * 3600 * 1000;

/** Since when a file is no longer a part of the release, by its name. */
type Replaced = Record<string, string>;
const RECORD = 'ng-mfes/replaced.json';

/** What leads to other files comes after them: pages, and at last the records that lead a running page to a new application. */
const turnOf = (file: string) => (file.endsWith('versions.json') ? 2 : file.endsWith('.html') ? 1 : 0);

export const filesIn = (folder: string) =>
  globSync('**/*', { cwd: folder }).filter((file) => statSync(`${folder}/${file}`).isFile());

/**
 * Lays a build into the folder that clients see. Clients who have a page open go on with its files, which stay for a month. The
 * build of an earlier release takes the latest one back. Source maps stay behind.
 */
export function release(published: string, built = web, now = Date.now()): void {
  const files = filesIn(built).filter((file) => !/\.map$|(^|\/)\.built$/.test(file));
  if (!files.includes('index.html')) throw new Error(`There is no build in ${built}.`);
  const record = `${published}/${RECORD}`;
  const known: Replaced = existsSync(record) ? JSON.parse(readFileSync(record, 'utf8')) : {};

  for (const file of files.toSorted((one, other) => turnOf(one) - turnOf(other))) {
    const target = `${published}/${file}`;
    mkdirSync(dirname(target), { recursive: true });
    cpSync(`${built}/${file}`, `${target}.new`);
    renameSync(`${target}.new`, target); // nobody ever gets half of it
  }

  const replaced: Replaced = {};
  const current = new Set([...files, RECORD]);
  for (const file of filesIn(published)) {
    if (current.has(file)) continue;
    const since = known[file] ?? new Date(now).toISOString();
    if (now - Date.parse(since) > LONGEST_VISIT) rmSync(`${published}/${file}`);
    else replaced[file] = since;
  }
  write(record, JSON.stringify(replaced));
}

if (import.meta.main) {
  const [published, built] = process.argv.slice(2);
  try {
    if (!published) throw new Error('Name the folder that clients see: npm run release -- FOLDER');
    release(published, built);
  } catch (error) {
    console.error((error as Error).message);
    process.exitCode = 1;
  }
}
