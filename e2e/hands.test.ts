import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { PANEL_PATHS } from '../libs/core/config/src/paths.ts';
import { bringBarrierFinder, desktop, findBarriers, follow, logOut, openMembersArea } from './browser.ts';
import { everyPage } from './every-page.ts';
import { findMoved, forgetPlaces, waitForControls, watchPlaces } from './places.ts';

const { control, users, visitAs } = await openMembersArea();
const [{ email }] = users;

/** In ms: what comes late on a slow line comes late here. */
const DELAY = 600;
const WHERE_CLIENTS_ARE_KNOWN = { ...desktop, colorScheme: 'dark' } as const;
const panels = new Set<string>(Object.values(PANEL_PATHS));

const numberBoxes = (page: Page) => page.locator('input[inputmode=decimal]:enabled:visible:not([readonly])');

/** A digit typed after a click at three places in each number box has to be the whole number. */
async function tryNumberBoxes(page: Page): Promise<string[]> {
  const wrong: string[] = [];
  for (const box of await numberBoxes(page).all()) {
    for (const part of [0.02, 0.5, 0.98]) {
      const place = await box.boundingBox();
      if (!place) continue;
      await page.mouse.click(place.x + place.width * part, place.y + place.height / 2);
      await page.keyboard.type('7');
      const value = await box.inputValue();
      if (Number(value.replace(/[^\d.]/g, '')) !== 7)
        wrong.push(`${await box.getAttribute('aria-label')}: "${value}" at ${part}`);
      await box.blur();
    }
  }
  return wrong;
}

/** A payment that a client begins with a new card, and leaves. */
async function fillInCard(page: Page): Promise<void> {
  await page.goto('/payment/deposit/card/new');
  for (const [label, text] of Object.entries({
    Amount: '1234.56',
    'Card number': '4111 1111 1111 1111',
    'Valid until (MM/YY)': '11/31',
    'Name on the card': 'Elena Marin',
  }))
    await page.getByLabel(label).fill(text);
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByRole('button', { name: 'Deposit €1,234.56' }).waitFor();
}

const seen = new Set<string>();
/** Many an address leads to the page of another one. Panels open over the page that was there. */
function isNew(path: string, tab: Page): boolean {
  const { pathname } = new URL(tab.url());
  const isKnown = pathname !== `/${path}` && !panels.has(path) && seen.has(pathname);
  seen.add(pathname);
  return !isKnown;
}

/** The walk is cut into tests of half a minute. */
const PARTS = 3;
for (const part of [1, 2, 3]) {
  test(`controls stay where they are and keep nobody out, number boxes take what is typed, and nothing outlives the log-out (${part} of ${PARTS})`, async () => {
    const { context, page } = await visitAs(email, '/', WHERE_CLIENTS_ARE_KNOWN);
    await page.getByRole('heading', { name: 'Hello' }).waitFor();
    await context.addInitScript(watchPlaces);
    await bringBarrierFinder(context);
    await control('POST', 'moods', { path: '/pubapi/', delay: DELAY });
    const faults: Record<string, string[]> = {};
    const left = everyPage.filter((_, at) => at % PARTS === part - 1);
    const walk = async (tab: Page) => {
      let isWatched = false;
      for (let path = left.shift(); path !== undefined; path = left.shift()) {
        // A panel opens over any page, unless that one asks what is to become of the numbers.
        if (panels.has(path) && isWatched && !(await numberBoxes(tab).count())) {
          await follow(tab, `/${path}`);
          await forgetPlaces(tab);
        } else await tab.goto(`/${path}`);
        isWatched = true;
        await waitForControls(tab);
        if (!isNew(path, tab)) continue;
        const found = [...(await findMoved(tab)), ...(await findBarriers(tab)), ...(await tryNumberBoxes(tab))];
        if (found.length) faults[path] = found;
      }
      if (tab !== page) await tab.close();
    };
    const others = Array.from({ length: 5 }, () => context.newPage());
    await Promise.all([page, ...others].map(async (tab) => walk(await tab)));
    await control('DELETE', 'moods');

    await fillInCard(page);
    await logOut(page);
    assert.deepEqual(faults, {});
  });
}
