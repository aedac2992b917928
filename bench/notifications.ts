import { comparePhoneForLong, openMembersArea, quietQuarter, signIn, watchThread } from './measure.ts';

/** As many as are in view: nobody presses others. */
const ROUNDS = 15;
const ENTRIES = 1000;
const TRADES = 200;

/** Trades of an account that is gone lead nowhere: opening one only marks it as read. */
const entry = (symbols: readonly string[]) => (_: unknown, at: number) => ({
  notificationId: `entry-${at}`,
  category: at < TRADES ? 'trading' : 'priceAlerts',
  type: at < TRADES ? 'stopLoss' : 'priceAlert',
  content: {
    title: 'Stop loss reached',
    subtitle: 'A price was reached',
    symbol: symbols[at % symbols.length],
    subtitleContent: [
      { body: { label: 'Closed at %{price}', bundleKey: 'trade', placeholders: [{ key: 'price', value: `${at}` }] } },
    ],
  },
  isRead: false,
  isPinned: false,
  generationTime: new Date().toISOString(),
  tradingAccountId: 1,
});

/** A long inbox: what marking one entry costs, and whether its cards rest while the prices of their instruments move. */
export default async function notifications() {
  const area = await openMembersArea();
  const page = await signIn(area, 'dana.demo');
  const ask = (mood: object) => area.visitor.send('POST', '/stand-in/moods', { body: mood });
  await page.goto('/trades');
  await page.getByRole('button', { name: 'Forex' }).press('Enter');
  await page.locator('app-market-row').nth(10).waitFor();
  const names = await page.locator('app-market-row .market b').allTextContents();
  const symbols = names.slice(0, 50).map((name) => name.replace(/[^\w.]/g, ''));

  const answer = { data: { notifications: Array.from({ length: ENTRIES }, entry(symbols)) } };
  await ask({ path: '/pubapi/client-communication/notifications/paginated', answer });
  const openInbox = async () => {
    await page.getByRole('button', { name: 'Notifications' }).click();
    await page
      .locator('app-notification-card')
      .nth(ENTRIES - 1)
      .waitFor({ state: 'attached' });
    await page.waitForTimeout(2000);
  };

  await page.goto('/payment/deposit'); // where no prices move behind it
  await openInbox();
  // Meanwhile, the page goes through all instruments: it does so while it has nothing else to do.
  const slower = await comparePhoneForLong(page);
  const readThread = await watchThread(page);
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    const before = await readThread();
    await page.evaluate((at: number) => {
      document.querySelectorAll<HTMLElement>('app-notification-card .open')[at].click();
      return new Promise((painted) => requestAnimationFrame(() => setTimeout(painted)));
    }, round);
    times.push(((await readThread()) - before) * slower);
  }

  await page.goto('/trades');
  await openInbox();
  await ask({ ticksPerSecond: 2000 });
  const changes = await page.evaluate(async () => {
    let count = 0;
    const observer = new MutationObserver((changes) => (count += changes.length));
    const options = { subtree: true, childList: true, characterData: true, attributes: true };
    for (const card of document.querySelectorAll('app-notification-card')) observer.observe(card, options);
    await new Promise((resolve) => setTimeout(resolve, 5000));
    return count;
  });
  await area.close();
  return [
    { name: `ms in which a phone marks one of ${ENTRIES} notifications as read`, value: quietQuarter(times), limit: 100 },
    { name: `changes in ${ENTRIES} cards within 5 s at 2,000 ticks a second`, value: changes, limit: 0 },
  ];
}
