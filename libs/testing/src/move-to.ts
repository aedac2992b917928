import type {} from '@vitest/browser-playwright'; // declares what `cdp` can do

/** Moves the test's page to a time zone such as "Asia/Bangkok", or home again. Only for tests in a browser. */
export async function moveTo(timezoneId = ''): Promise<void> {
  const { cdp } = await import('vitest/browser');
  await cdp().send('Emulation.setTimezoneOverride', { timezoneId });
}
