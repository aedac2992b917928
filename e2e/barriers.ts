import assert from 'node:assert/strict';
import type { BrowserContextOptions, Page } from 'playwright-core';
import { PANEL_PATHS, PATHS } from '../libs/core/config/src/paths.ts';
import { bringBarrierFinder, findBarriers, follow, openMembersArea } from './browser.ts';

const { home, trades, tradesPositions, tradesHistory, more, aiChat, loyalty, promotions, riskForm, profileValidate } = PATHS;
const { webinars, seminars, tradingWorkshops, grandWebinars, liveEducation, eventSchedule } = PATHS;
const { educationalVideos, videoTutorials, interactiveTutorial, news, analysis, economicCalendar } = PATHS;
const { competitions, copyTrading, deposits, withdrawals, internalTransfer, transactionsHistory } = PATHS;
const pages = [
  home,
  trades,
  `${trades}/EURUSD`,
  tradesPositions,
  tradesHistory,
  more,
  aiChat,
  loyalty,
  promotions,
  riskForm,
  profileValidate,
  webinars,
  seminars,
  tradingWorkshops,
  grandWebinars,
  liveEducation,
  eventSchedule,
  educationalVideos,
  videoTutorials,
  interactiveTutorial,
  news,
  analysis,
  economicCalendar,
  deposits,
  withdrawals,
  internalTransfer,
  transactionsHistory,
  // One in which the client trades, the way into a duel, and one in which they are out.
  competitions,
  `${competitions}/hall-of-fame`,
  `${competitions}/11`,
  `${competitions}/11/trade`,
  `${competitions}/13`,
  `${competitions}/15`,
  `${copyTrading}/strategies`,
  `${copyTrading}/strategies/northwind`,
  `${copyTrading}/faqs`,
  ...Object.values(PANEL_PATHS),
];
/** For somebody who copies strategies and leads some. */
const copies = ['strategies', 'portfolio', 'portfolio/1', 'portfolio?view=open', 'portfolio?view=history', 'manager-area'].map(
  (page) => `${copyTrading}/${page}`,
);

/** Looks at all pages but `seenElsewhere`. Each kind of device has a test file of its own, so that they run side by side. */
export async function openForBarriers(options: BrowserContextOptions, seenElsewhere: readonly string[] = []) {
  const { users, visitAs } = await openMembersArea();
  const [{ email }] = users;

  const look = async (client: string, paths: readonly string[]) => {
    const { context, page } = await visitAs(client, '/', options);
    await page.getByRole('heading', { name: 'Hello' }).waitFor();
    await bringBarrierFinder(context);
    const found: Record<string, string[]> = {};
    const left = paths.filter((path) => !seenElsewhere.includes(path));
    const walk = async (page: Page) => {
      for (let path = left.shift(); path; path = left.shift()) {
        await follow(page, `/${path}`);
        // On a phone, an instrument covers its page and hides it.
        const shown = page.locator('main > router-outlet + *, app-instrument').filter({ visible: true });
        await shown.first().waitFor();
        if ((Object.values(PANEL_PATHS) as string[]).includes(path))
          await page.locator('ion-modal ion-content').first().waitFor();
        await page.waitForFunction(
          () =>
            [...document.querySelectorAll('wv-ion-skeleton')].every(
              (part) => !part.checkVisibility({ visibilityProperty: true }),
            ),
          undefined,
          { polling: 100 },
        );
        const barriers = await findBarriers(page);
        if (barriers.length) found[path] = barriers;
      }
    };
    const open = async (tab: Page) => {
      await tab.goto('/');
      await walk(tab);
    };
    await Promise.all([walk(page), context.newPage().then(open)]);
    assert.deepEqual(found, {});
  };

  return {
    lookAtPages: () => look(email, pages),
    lookAtCopies: () => look('ivan.invests@example.com', copies),
  };
}
