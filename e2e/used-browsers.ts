import type { BrowserContext } from 'playwright-core';

/** What stays in force for all later pages of a browser. */
const CHANGES = [
  'addInitScript',
  'exposeBinding',
  'exposeFunction',
  'grantPermissions',
  'routeWebSocket',
  'setExtraHTTPHeaders',
  'setGeolocation',
  'setOffline',
] as const satisfies readonly (keyof BrowserContext)[];

const changed = new WeakSet<BrowserContext>();

/** Whether a journey has done so much to its browser that the next one needs another. */
export const hasChanged = (context: BrowserContext): boolean => changed.has(context);

export function watchForChanges(context: BrowserContext): void {
  for (const name of CHANGES) {
    const change = context[name] as (...details: unknown[]) => unknown;
    const note = (...details: unknown[]) => {
      changed.add(context);
      return change.apply(context, details);
    };
    Object.assign(context, { [name]: note });
  }
}
