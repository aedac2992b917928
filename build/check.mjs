import { spawn } from 'node:child_process';
import { findFailedTests } from './failed-tests.mjs';

/** Everything that must hold, one after another, each with its time. What failed is printed again at the end. */
const checks = {
  format: 'prettier --check --log-level warn .',
  lint: 'eslint . --cache --cache-location .cache/eslint',
  types: 'ngc --project tsconfig.check.json && tsc --project stand-in',
  scripts: 'node --test "stand-in/**/*.test.ts" "build/*.test.mjs"',
  build: 'node build/build.mjs',
  unit: 'node build/unit.mjs',
  journeys: 'node --test --test-concurrency=3 "e2e/**/*.test.ts"',
};

/** These drive a browser, and a busy machine can take longer than their patience: a second run has the last word, and what it let pass is named. */
const inBrowser = ['unit', 'journeys'];

function run(command) {
  return new Promise((resolve) => {
    let output = '';
    const child = spawn(command, { shell: true, stdio: ['ignore', 'pipe', 'pipe'] });
    const keep = (text) => (output += text);
    child.stdout.on('data', keep);
    child.stderr.on('data', keep);
    child.on('close', (code) => resolve({ code, output }));
  });
}

const chosen = process.argv.slice(2);
const failures = [];
const unsteady = [];
let passed = 0;
for (const [name, command] of Object.entries(checks)) {
  if (chosen.length && !chosen.includes(name)) continue;
  const began = performance.now();
  process.stdout.write(`${name.padEnd(10)}`);
  let { code, output } = await run(command);
  if (code && inBrowser.includes(name)) {
    process.stdout.write('again ');
    const failedFirst = findFailedTests(output);
    ({ code, output } = await run(command));
    const failedAgain = findFailedTests(output);
    unsteady.push(...failedFirst.filter((test) => !failedAgain.includes(test)).map((test) => `${name}: ${test}`));
  }
  console.log(`${code ? 'FAILED' : 'holds '} ${((performance.now() - began) / 1000).toFixed(1).padStart(6)} s`);
  if (code) failures.push({ name, output });
  else passed++;
}
for (const { name, output } of failures) console.log(`\n--- ${name} ---\n${output.trim().slice(-60_000)}`);
if (unsteady.length) console.log(`\nFailed in a first run only, so find out why:\n${unsteady.join('\n')}`);
console.log(`\n${passed} passed, ${failures.length} failed`);
process.exitCode = failures.length ? 1 : 0;
