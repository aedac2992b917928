import type { FastifyInstance, FastifyRequest } from 'fastify';
import { field, form, needed, options, page, readAnswers, submit } from '../forms/describe.ts';
import { Refusal, badInput } from '../gateway.ts';
import { doOnce } from '../once.ts';
import type { Book } from './book.ts';
import { PAYMENTS, type PaymentHistory } from './payment-history.ts';

const path = `${PAYMENTS}/local-depositors/subscribe-to-ld`;
const COUNTRY = 'ZA';

const DEPOSITORS: [key: string, name: string][] = [
  ['dube', 'Lindiwe Dube, Cape Town'],
  ['naidoo', 'Ravi Naidoo, Durban'],
];

const description = form([
  page(
    submit('Continue'),
    field('select', 'depositor', 'Which depositor would you like to use?', {
      ...needed('Choose a depositor'),
      ...options(...DEPOSITORS),
    }),
  ),
]);

/** The way to pay in as the list of methods has it, where there are such people. */
export function productsNearby(history: PaymentHistory, book: Book): object[] {
  if (book.client.country !== COUNTRY) return [];
  const chosen = history.of(book).find(({ kind }) => kind === 'localDepositor');
  return [
    {
      method: 'local-depositor',
      code: 'subscribe',
      name: 'Local depositor',
      icon: 'user-circle',
      savedWallet: { hasSavedWallet: !!chosen, label: chosen?.title },
      status: { isDisabled: false },
    },
  ];
}

/** People nearby who take a client's cash and pay it in. */
export function depositorRoutes(app: FastifyInstance, history: PaymentHistory): void {
  const once = doOnce();
  const read = (request: FastifyRequest): string => {
    const answers = readAnswers(request, description);
    const found = DEPOSITORS.find(([key]) => key === answers.depositor);
    if (!found) throw badInput({ depositor: 'Choose one from the list' });
    return found[1];
  };

  app.get(path, (request) => {
    if (history.bookOf(request).client.country !== COUNTRY) throw new Refusal(400, 'noLocalDepositor');
    return { data: { name: 'Local depositor', ...description } };
  });
  app.post(`${path}/confirm`, (request) => {
    history.bookOf(request);
    return { data: { method: read(request), money: null } };
  });
  app.post(path, (request) => {
    const book = history.bookOf(request);
    return once(book.client, request, () => ({
      data: history.record(book, request, {
        kind: 'localDepositor',
        title: read(request),
        details: '',
        amount: 0,
        status: 'completed',
        instructions: {
          kind: 'person',
          lines: [
            ['Phone', '+27 21 555 0134'],
            ['Your account', `${book.account.id}`],
          ],
        },
      }),
    }));
  });
}
