import type { BrowserContext, CDPSession, Page } from 'playwright-core';

/** What stays in force for all that a page, or its browser, opens later. */
const CHANGES = [
  'addInitScript',
  'addLocatorHandler',
  'emulateMedia',
  'exposeBinding',
  'exposeFunction',
  'grantPermissions',
  'route',
  'routeWebSocket',
  'setExtraHTTPHeaders',
  'setGeolocation',
  'setOffline',
  'setViewportSize',
] as const satisfies readonly (keyof BrowserContext | keyof Page)[];

/** What journeys listen to. */
const EVENTS = [
  'console',
  'dialog',
  'download',
  'filechooser',
  'framenavigated',
  'pageerror',
  'popup',
  'request',
  'requestfailed',
  'requestfinished',
  'response',
  'websocket',
];

const changes = new WeakMap<BrowserContext, Set<string>>();
const tools = new WeakMap<BrowserContext, CDPSession[]>();

/** What a journey has done to its browser. After any of it, the next one needs another browser. */
export const changesOf = (context: BrowserContext): ReadonlySet<string> => changes.get(context) ?? new Set();

/** To be called once for the first page of each browser. */
export function watchForChanges(page: Page): void {
  const context = page.context();
  const made = new Set<string>();
  changes.set(context, made);
  for (const target of [context, page]) {
    const methods = target as unknown as Record<string, ((...details: unknown[]) => unknown) | undefined>;
    for (const name of CHANGES) {
      const change = methods[name];
      if (!change) continue;
      methods[name] = (...details) => {
        made.add(name);
        return change.apply(target, details);
      };
    }
  }
  const open = context.newCDPSession;
  context.newCDPSession = async (target) => {
    const session = await open.call(context, target);
    tools.set(context, [...(tools.get(context) ?? []), session]);
    return session;
  };
}

/** Ends what a journey has begun on a page, and with it a slow line or larger letters. */
export async function forgetJourney(page: Page): Promise<void> {
  for (const event of EVENTS) page.removeAllListeners(event);
  const context = page.context();
  const open = tools.get(context) ?? [];
  tools.delete(context);
  await Promise.all(open.map((session) => session.detach().catch(() => undefined))); // some have ended already
}
