import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

/** Chromium from CHROME_BIN, else from the PATH, else the one that comes with the packages. */
export async function findChromium() {
  if (process.env.CHROME_BIN) return process.env.CHROME_BIN;
  for (const folder of (process.env.PATH ?? '').split(delimiter)) {
    for (const name of ['chromium', 'chromium-browser', 'google-chrome']) {
      try {
        accessSync(join(folder, name), constants.X_OK);
        return join(folder, name);
      } catch {} // not here
    }
  }
  const { default: bundled } = await import('@sparticuz/chromium');
  return bundled.executablePath();
}
