import { FIGURES, openMembersArea, quietQuarter, signIn, watchThread } from './measure.ts';

const ROUNDS = 15;
const METHODS = 50;
const PRODUCTS = '/pubapi/payments/v1/deposits';

/** In ms, before the gateway answers: until then, the page has shown what it knows, and rests. */
const WAIT = 500;

/** Until the frame is drawn in which all of them stand. */
const watch = (count: number) =>
  new Promise((drawn) => {
    const look = () => {
      if (document.querySelectorAll('fun-methods li a').length < count) return;
      observer.disconnect();
      requestAnimationFrame(() => setTimeout(drawn));
    };
    const observer = new MutationObserver(look);
    observer.observe(document.body, { childList: true, subtree: true });
  });

/** The least that a browser can do for the same list: once the answer is there, its markup is put in place as it stands. */
const rebuild = (products: string) => {
  const list = document.querySelector('fun-methods') as Element;
  const markup = list.innerHTML;
  list.replaceChildren();
  void fetch(products)
    .then((answer) => answer.json())
    .then(() => (list.innerHTML = markup));
};

/** How soon a client can choose among many payment methods. */
export default async function funding() {
  const area = await openMembersArea();
  const page = await signIn(area, 'elena.marin', { viewport: { width: 390, height: 844 } });
  const products = Array.from({ length: METHODS }, (_, at) => ({
    method: 'wallet',
    code: `wallet${at}`,
    name: `Wallet ${at}`,
    icon: 'wallet',
    savedWallet: { hasSavedWallet: at < 5, label: at < 5 ? '•••• 4821' : null },
    status: { isDisabled: at > 40, reason: at > 40 ? 'UNDER_MAINTENANCE' : null, action: '', message: 'Back soon' },
    limits: { least: 10, most: 5000, fee: 0, arrival: 'now' },
  }));
  await area.visitor.send('POST', '/stand-in/moods', {
    body: { path: PRODUCTS, answer: { data: { products } }, delay: WAIT },
  });
  await page.goto('/payment/deposit');
  await page.locator('fun-methods li a').first().waitFor();
  const readThread = await watchThread(page);
  const timeList = async () => {
    await page.waitForTimeout(WAIT * 0.8);
    const before = await readThread();
    await page.evaluate(watch, METHODS);
    return (await readThread()) - before;
  };
  const times: number[] = [];
  const bare: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    // Within Funding, those that were read before would be there at once.
    await page.getByRole('link', { name: 'Home' }).click();
    await page.locator(FIGURES).waitFor();
    await page.goBack();
    times.push(await timeList());
    await page.evaluate(rebuild, PRODUCTS);
    bare.push(await timeList());
  }
  await area.close();
  const [time, least] = [times, bare].map(quietQuarter);
  return [
    {
      name: `work to show ${METHODS} payment methods (${time.toFixed(0)} ms), against their bare markup`,
      value: time / least,
      limit: 1.7,
    },
  ];
}
