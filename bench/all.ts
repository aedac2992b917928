import { globSync } from 'node:fs';
import { basename } from 'node:path';

/**
 * Runs the benchmarks: all of them, or those that are named. Each file's default export returns rows of
 * `{ name, value, limit, atLeast? }`; a value holds up to its limit, or from it on where `atLeast` says so.
 */
const chosen = process.argv.slice(2);
const files = globSync('bench/*.ts').sort();
for (const file of files) {
  const title = basename(file, '.ts');
  if (['all', 'measure'].includes(title) || (chosen.length && !chosen.includes(title))) continue;
  console.log(`\n${title}`);
  const { default: bench } = await import(`../${file}`);
  for (const { name, value, limit, atLeast } of await bench()) {
    const holds = atLeast ? value >= limit : value <= limit;
    if (!holds) process.exitCode = 1;
    console.log(
      `  ${holds ? 'holds ' : 'FAILS '} ${value.toFixed(2).padStart(9)}  (${atLeast ? 'at least' : 'at most'} ${limit})  ${name}`,
    );
  }
}
process.exit();
