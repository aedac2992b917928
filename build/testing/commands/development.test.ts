import assert from 'node:assert/strict';
import { spawn } from 'node:child_process';
import { after, test } from 'node:test';
import { chromium } from 'playwright-core';
import { findChromium } from '../chromium.ts';
import { openQuietly } from './open-quietly.ts';

const PORT = 4290;

test('the development server shows the log-in page, with its texts', async () => {
  const server = spawn('node', ['build/dev.ts'], { env: { ...process.env, PORT: `${PORT}` }, detached: true });
  let output = '';
  const isReady = new Promise<void>((ready, fail) => {
    const listen = (text: string) => {
      output += text;
      if (output.includes(`localhost:${PORT}`)) ready();
      if (output.includes('ERROR')) fail(new Error(output));
    };
    server.stdout.on('data', listen);
    server.stderr.on('data', listen);
    server.on('exit', () => fail(new Error(output)));
  });
  try {
    await isReady;
    const browser = await chromium.launch({ executablePath: await findChromium() });
    after(() => browser.close());
    const { page, complaints } = await openQuietly(browser, `http://localhost:${PORT}/member/login`);
    await page.getByRole('button', { name: 'Log in' }).waitFor();
    assert.deepEqual(complaints, []);
  } finally {
    if (server.exitCode === null) process.kill(-Number(server.pid)); // with the compiler that it has started
  }
});
