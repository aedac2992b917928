import { execFile } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, globSync, mkdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { availableParallelism, freemem, totalmem } from 'node:os';
import { delimiter, dirname, resolve } from 'node:path';
import { stripVTControlCharacters } from 'node:util';

// npm does this for its scripts; a build started without it finds the packages' commands as well.
process.env.PATH = [resolve('node_modules/.bin'), process.env.PATH].join(delimiter);

/** Runs a command of the packages; if it fails, its own words are the error. */
export function run(command: string, args: readonly string[], env = {}): Promise<string> {
  const options = { maxBuffer: 1 << 28, env: { ...process.env, ...env, FORCE_COLOR: '0' } };
  return new Promise((resolve, reject) =>
    execFile(command, args, options, (error, stdout, stderr) =>
      error
        ? reject(new Error(`${command} ${args[0]} failed:\n${stripVTControlCharacters(stdout + stderr).trim() || error.message}`))
        : resolve(stdout),
    ),
  );
}

/** One short name for the content of some files and further settings. */
export function fingerprint(patterns: string | string[], ...settings: unknown[]): string {
  const hash = createHash('sha256').update(JSON.stringify(settings));
  const files = globSync(patterns, { exclude: ['**/*.{spec,test}.*', '**/node_modules/**'] });
  for (const file of files.sort()) if (statSync(file).isFile()) hash.update(file).update(readFileSync(file));
  return hash.digest('hex').slice(0, 12);
}

/** Does `work` unless it has been done for this key, which is kept in the file `mark`. */
export async function once(mark: string, key: string, work: () => unknown) {
  if (existsSync(mark) && readFileSync(mark, 'utf8') === key) return false;
  await work();
  write(mark, key);
  return true;
}

export function write(file: string, content: string | Buffer) {
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, content);
}

/** In bytes. What a Mac calls free leaves out all that it would give back, and in a container it is the whole machine's. */
const countMemory = () =>
  process.platform === 'darwin' ? totalmem() / 2 : Math.min(freemem(), process.constrainedMemory() || Infinity);

/** How many compilers this machine has processors and memory for. */
const countLanes = () => Math.max(1, Math.min(Math.floor(availableParallelism() / 2), Math.floor(countMemory() / 2e9)));

/** As many at a time as there are lanes. After a failure nothing new is begun. */
export async function inTurns<Item>(items: readonly Item[], work: (item: Item) => Promise<unknown>): Promise<void> {
  const waiting = items.values();
  const failures: Error[] = [];
  const lane = async () => {
    for (const item of waiting) {
      if (failures.length) return;
      await work(item).catch((error: Error) => failures.push(error));
    }
  };
  await Promise.all(Array.from({ length: countLanes() }, lane));
  if (failures.length) throw failures[0];
}
