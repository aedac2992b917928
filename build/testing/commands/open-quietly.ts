import type { Browser } from 'playwright-core';

/** Opens an address; `complaints` is what goes wrong in its scripts. */
export async function openQuietly(browser: Browser, address: string) {
  const page = await browser.newPage();
  const complaints: string[] = [];
  page.on('pageerror', (error) => complaints.push(`${address}: ${error.message}`));
  await page.goto(address);
  return { page, complaints };
}
