/*
 * Serves the forms for changing one trading account or the profile's password, and applies their
 * answers. An account setting gets a GET for its form and a PUT that finds the book, describes the
 * form again to look for missing answers, and then runs the setting's own checks and change. A
 * refusal is thrown and ends the request, so the checks have to stand before the first write.
 * Books and clients are changed in place.
 */
import type { FastifyRequest } from 'fastify';
import type { Book } from '../trading/book.ts';
import type { Client } from '../clients/clients.ts';
import { DAY } from '../clock.ts';
import { type Area, Refusal, badInput, notFound } from '../gateway.ts';
import { checkPassword, choosePassword, repeatPassword } from '../clients/passwords.ts';
import { type Form, field, form, needed, options, page, paragraph, readAnswers, rule, submit } from './describe.ts';

const base = '/pubapi/users/v1/user/account';
/**
 * The form's options and the check of the answer both read this list, so a number added here is
 * offered and accepted at once.
 */
const LEVERAGES = [1, 10, 30, 50, 100, 200, 500];
const MOST_PRACTICE_MONEY = 1_000_000;

/** As the form's answers name it. */
const nameLeverage = (leverage: number) => `${leverage}:1`;

const leverageForm = ({ account }: Book) =>
  form([
    page(
      submit('Change leverage'),
      paragraph('Higher leverage needs less margin, and <clickable margin_info>loses money faster</clickable>.', {
        tooltips: [
          {
            name: 'margin_info',
            title: 'Leverage',
            subtitle: 'At 1:100, a price move of 1% doubles or loses your margin.',
            icon: 'info',
          },
        ],
      }),
      field('select', 'account_leverage', 'Leverage', {
        value: nameLeverage(account.leverage),
        ...needed('Choose a leverage'),
        ...options(...LEVERAGES.map((leverage): [string, string] => [nameLeverage(leverage), `1:${leverage}`])),
      }),
    ),
  ]);

/**
 * The pattern lets commas through because the setting strips them before it reads the number.
 * These rules only travel with the form: readAnswers looks for missing answers alone, so the range
 * is checked again in the setting.
 */
const balanceForm = () =>
  form([
    page(
      submit('Set balance'),
      field('text', 'amount', 'New balance', {
        keyboard_type: 'number',
        ...needed('Enter an amount', rule('min', 'At least 1', 1), rule('regex', 'Digits only', '^[0-9,.]+$')),
      }),
    ),
  ]);

const nameForm = ({ account }: Book) =>
  form([
    page(
      submit('Rename'),
      field('text', 'account_name', 'Account name', {
        value: account.name,
        ...needed(
          'Enter a name',
          rule('minlength', 'At least 3 characters', 3),
          rule('maxlength', 'At most 30 characters', 30),
          rule('regex', 'Without < and >', '^[^<>]+$'),
        ),
      }),
    ),
  ]);

/**
 * Takes the word for the label first and returns the function that settings() calls with a book,
 * which this form has no use for.
 */
const passwordForm = (of: string) => () =>
  form([
    page(
      submit('Save password'),
      field('password', 'profile_password', 'Your log-in password', needed('Enter the password you log in with')),
      choosePassword(`New ${of} password`),
      repeatPassword(),
    ),
  ]);

const closeForm = ({ account }: Book) =>
  form([
    page(
      submit('Close account'),
      paragraph(`Account ${account.id} will be closed for good. You can still download its history.`),
      field('password', 'password', 'Your log-in password', needed('Enter the password you log in with')),
    ),
  ]);

/** What a client changes about one trading account, which the submission names in a header. */
export const accountSettings: Area = (app, { clients, clock, dealing, sessions }) => {
  const bookOf = (request: FastifyRequest, isReal?: boolean): Book => {
    const client = sessions.clientOf(request);
    const id = Number(request.headers['vz-trading-account-id']);
    // An id in the header decides alone, whatever the kind of account, and is looked up among the
    // client's own accounts only. Without an id (NaN or 0) the first account of the wanted kind is
    // taken, or the very first when isReal is undefined.
    const account = client.accounts.find((each) => (id ? each.id === id : isReal === undefined || each.real === isReal));
    const book = account && dealing.books.get(account.id);
    if (!book) throw notFound();
    return book;
  };
  // The forms call the log-in password by different names, so the caller passes the one that the
  // refusal has to point at.
  const checkOwner = (client: Client, password: unknown, name: string) => {
    if (password !== client.password) throw badInput({ [name]: 'This is not your log-in password' });
  };

  // Here take refuses by throwing; when it returns, the request is answered with empty data.
  const settings = (
    path: string,
    describe: (book: Book) => Form,
    take: (book: Book, answers: Record<string, unknown>) => void,
  ) => {
    // The path tells the kind: "close/real" gives true, "set-balance/demo" false, and "name"
    // undefined, which stands for either.
    const isReal = path.includes('demo') ? false : path.includes('real') ? true : undefined;
    app.get(`${base}/${path}/web`, (request) => describe(bookOf(request, isReal)));
    app.put(`${base}/${path}`, (request) => {
      const book = bookOf(request, isReal);
      take(book, readAnswers(request, describe(book)));
      return { data: {} };
    });
  };

  settings('leverage', leverageForm, (book, { account_leverage: wanted }) => {
    // Answers look like "200:1", so each number is turned into that form and compared, which also
    // refuses whatever is not in the list.
    const leverage = LEVERAGES.find((each) => nameLeverage(each) === wanted);
    if (!leverage) throw badInput({ account_leverage: 'Choose one from the list' });
    // Less leverage ties up more margin: a position worth 10,000 needs 100 at 1:100 but 1,000 at
    // 1:10. Raising the leverage is therefore allowed with positions open.
    if (book.positions.size && leverage < book.account.leverage) {
      throw badInput({ account_leverage: 'Close your positions first: they would need more margin' });
    }
    book.account.leverage = leverage;
    dealing.pushMoney(book);
  });
  settings('set-balance/demo', balanceForm, (book, { amount }) => {
    // bookOf follows an id in the header even to a real account, so the kind is checked once more
    // before the balance is overwritten.
    if (book.account.real) throw new Refusal(400, 'notDemoAccount');
    // "25,000" becomes 25000. Text that is no number becomes NaN, which fails both comparisons
    // below and is refused by the negated condition.
    const balance = Number(String(amount).replaceAll(',', ''));
    if (!(balance > 0 && balance <= MOST_PRACTICE_MONEY))
      throw badInput({ amount: `Up to ${MOST_PRACTICE_MONEY.toLocaleString('en')}` });
    book.account.balance = balance;
    dealing.pushMoney(book);
  });
  settings('name', nameForm, ({ client, account }, { account_name: wanted }) => {
    // Trimmed before the comparison, so that blanks around a name don't make it a new one. The
    // account itself is skipped, so saving its present name again is accepted.
    const name = String(wanted).trim();
    if (client.accounts.some((each) => each !== account && each.name === name)) {
      throw badInput({ account_name: 'You already have an account with this name' });
    }
    account.name = name;
  });
  for (const [path, of] of [
    ['password', 'trading'],
    ['password/readonly', 'read-only'],
  ]) {
    settings(path, passwordForm(of), ({ client }, { profile_password: own, password }) => {
      checkOwner(client, own, 'profile_password');
      const fault = checkPassword(String(password));
      if (fault) throw badInput({ password: fault });
      if (password === own) throw badInput({ password: 'Choose a different password from the one you log in with' });
    });
  }
  for (const kind of ['real', 'demo']) {
    settings(`close/${kind}`, closeForm, ({ client, account, deals, positions }, { password }) => {
      checkOwner(client, password, 'password');
      if (positions.size) throw new Refusal(400, 'accountHasOpenTrades');
      if (account.real && account.balance > 0) throw new Refusal(400, 'accountHasBalance');
      // Only deals closed less than DAY ago count, and they hold up the closing of a real account
      // alone.
      const isActive = deals.some(({ closeTime }) => closeTime > clock.now() - DAY);
      if (account.real && isActive) throw new Refusal(400, 'accountActiveInLast24Hours');
      // The account found here has to be the very object in the client's list: for a copy indexOf
      // would give -1, and splice would take out the last account instead.
      client.accounts.splice(client.accounts.indexOf(account), 1);
      dealing.books.delete(account.id);
    });
  }

  // The form for the profile's own password.
  const profile = '/pubapi/users/v1/user/profile/password';
  const profileForm = form([
    page(
      submit('Change password'),
      field('password', 'current_password', 'Current password', needed('Enter your current password')),
      choosePassword('New password'),
      repeatPassword(),
    ),
  ]);
  app.post('/pubapi/users/v1/account/trading-usage', (request) => ({ data: { account: bookOf(request).account.id } }));
  app.get(`${profile}/web`, (request) => sessions.clientOf(request) && profileForm);
  app.put(profile, (request) => {
    const client = sessions.clientOf(request);
    const { current_password: current, password } = readAnswers(request, profileForm);
    checkOwner(client, current, 'current_password');
    const fault = checkPassword(String(password));
    if (fault) throw badInput({ password: fault });
    // Several clients may share an address. All of them get the new password, since the sessions
    // are then expired by address as well.
    for (const each of clients) if (each.email === client.email) each.password = String(password);
    sessions.expire(client.email, 'session');
    return { data: {} };
  });
};
