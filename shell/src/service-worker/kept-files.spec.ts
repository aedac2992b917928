import { keepFile } from './kept-files';

const ADDRESS = 'https://members.test/ng-mfes/shared/first-01234567.js';
const script = () => new Response('script', { headers: { 'content-type': 'text/javascript' } });
/** How many servers answer a file that they lack. */
const page = () => new Response('page', { headers: { 'content-type': 'text/html; charset=utf-8' } });

afterEach(() => vi.unstubAllGlobals());

interface Case {
  case: string;
  kept?: () => Response;
  isDamaged?: boolean;
  answers: (() => Response)[];
  shown: string;
  held?: string;
}

it.each<Case>([
  { case: 'a kept script comes without the network', kept: script, answers: [], shown: 'script', held: 'script' },
  { case: 'a new script is kept', answers: [script], shown: 'script', held: 'script' },
  { case: 'a page in place of a script is a failure, and is not kept', answers: [page, page], shown: '' },
  { case: 'a page that was kept wrongly makes way', kept: page, answers: [script], shown: 'script', held: 'script' },
  { case: "a page in the browser's own cache makes way", answers: [page, script], shown: 'script', held: 'script' },
  {
    case: 'where the storage is damaged, each script comes from the network',
    isDamaged: true,
    answers: [script],
    shown: 'script',
  },
])('$case', async ({ kept, isDamaged, answers, shown, held }) => {
  const files = new Map<string, Response | undefined>([[ADDRESS, kept?.()]]);
  const cache = {
    match: async ({ url }: Request) => files.get(url)?.clone(),
    put: async ({ url }: Request, answer: Response) => void files.set(url, answer),
  };
  const open = async () => (isDamaged ? Promise.reject(new DOMException('Unexpected internal error.')) : cache);
  vi.stubGlobal('caches', { open });
  const ask = vi.fn<typeof fetch>();
  for (const answer of answers) ask.mockResolvedValueOnce(answer());
  vi.stubGlobal('fetch', ask);
  expect(await (await keepFile(new Request(ADDRESS))).text()).toBe(shown);
  expect(await files.get(ADDRESS)?.text()).toBe(held);
  expect(ask).toHaveBeenCalledTimes(answers.length);
});
