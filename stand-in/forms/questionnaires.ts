/*
 * Serves questionnaires from one table: an entry holds a form and what to do with its answers, and
 * a loop turns it into a route that shows the form and one that takes it. Taking has a fixed
 * order: check may refuse the client, readAnswers reads the request by the form, take refuses or
 * applies the answers, and only then are they stored in given. Stored answers fill in the form the
 * next time. Two further routes show the risk answers again and produce a tax document.
 */
import type { Client } from '../clients/clients.ts';
import { type Area, Refusal, badInput } from '../gateway.ts';
import { pdfOf } from '../pdf.ts';
import { countryOptions } from './countries.ts';
import {
  type Element,
  type Form,
  field,
  fill,
  form,
  heading,
  needed,
  next,
  options,
  page,
  paragraph,
  readAnswers,
  rule,
  submit,
} from './describe.ts';

const users = '/pubapi/users/v1';

const yesOrNo = options(['yes', 'Yes'], ['no', 'No']);
/**
 * The method named here has to be among the functions that visibility writes for the same form: a
 * field shown for 'yes' in trading_experience refers to is_trading_experience_yes.
 */
const shownWhen = (name: string, answer: string) => ({
  js_visibility: { method: `is_${name}_${answer}`, depends_on_fields: [name] },
});
/**
 * Builds JavaScript source as text, one function to a line. The pair ['has_tax_number', 'no']
 * becomes is_has_tax_number_no, which tests answers.has_tax_number === 'no'. Names and answers end
 * up in a function name, so they may only contain characters that are valid there.
 */
const visibility = (...pairs: [name: string, answer: string][]) =>
  pairs.map(([name, answer]) => `function is_${name}_${answer}(answers) { return answers.${name} === '${answer}'; }`).join('\n');

/**
 * Kept by name rather than written straight into riskForm, because the financial-information route
 * goes through the same fields to show the answers with their labels. Their order here is the
 * order of the rows there.
 */
const riskQuestions = {
  employment_status: field('select', 'employment_status', 'What do you do for a living?', {
    ...needed('Choose an answer'),
    ...options(
      ['employed', 'I am employed'],
      ['own', 'I run my own business'],
      ['retired', 'I am retired'],
      ['none', "I'm not working at the moment"],
    ),
  }),
  employer_industry: field('text', 'employer_industry', 'In which industry?', {
    ...needed('Enter an industry'),
    ...shownWhen('employment_status', 'employed'),
  }),
  yearly_income: field('select', 'yearly_income', 'How much do you earn a year?', {
    ...needed('Choose an answer'),
    ...options(['25', 'Up to €25,000'], ['100', '€25,000 to €100,000'], ['more', 'More than €100,000']),
  }),
  trading_experience: field('radio_button', 'trading_experience', 'Have you traded with leverage before?', {
    ...needed('Choose an answer'),
    ...yesOrNo,
  }),
  trading_years: field('currency', 'trading_years', 'For how many years?', {
    decimals: 0,
    ...needed('Enter a number', rule('max', 'Enter 60 or less', 60)),
    ...shownWhen('trading_experience', 'yes'),
  }),
  loss_question: field('radio_button', 'loss_question', 'Could you lose your whole deposit in a day?', {
    ...needed('Choose an answer'),
    ...yesOrNo,
  }),
};

/**
 * The visibility pairs match the two shownWhen conditions in riskQuestions. A new condition needs
 * its pair here, or the field would refer to a function that the form does not bring along.
 */
const riskForm = form(
  [
    page(
      next,
      heading('Work and income'),
      riskQuestions.employment_status,
      riskQuestions.employer_industry,
      riskQuestions.yearly_income,
    ),
    page(
      submit('Send answers'),
      heading('Experience'),
      riskQuestions.trading_experience,
      riskQuestions.trading_years,
      riskQuestions.loss_question,
    ),
  ],
  visibility(['employment_status', 'employed'], ['trading_experience', 'yes']),
);

const crsForm = form(
  [
    page(
      submit('Save'),
      paragraph('We have to tell the tax authorities where our clients pay tax.'),
      field('select', 'country_of_tax_residence', 'Where do you pay tax?', {
        searchable: true,
        ...needed('Choose a country'),
        ...countryOptions,
      }),
      field('radio_button', 'has_tax_number', 'Do you have a tax number there?', { ...needed('Choose an answer'), ...yesOrNo }),
      field('text', 'tax_number', 'Tax number', {
        ...needed(
          'Enter the number',
          rule('minlength', 'At least 6 characters', 6),
          rule('regex', 'Letters and digits only', '^[A-Za-z0-9]+$'),
        ),
        ...shownWhen('has_tax_number', 'yes'),
      }),
      field('textarea', 'no_tax_number_reason', 'Why not?', { ...needed('Give a reason'), ...shownWhen('has_tax_number', 'no') }),
    ),
  ],
  visibility(['has_tax_number', 'yes'], ['has_tax_number', 'no']),
);

const mifidForm = form([
  page(
    submit('Save'),
    field('select', 'nationality', 'Nationality', { searchable: true, ...needed('Choose a country'), ...countryOptions }),
    field(
      'text',
      'national_id',
      'Identity card or passport number',
      needed('Enter the number', rule('minlength', 'At least 5 characters', 5)),
    ),
  ),
]);

const w8benForm = form([
  page(
    next,
    heading('W-8BEN', 'Without it, 30% of dividends from US shares goes to the US tax office.'),
    field('text', 'full_name', 'Full name', needed('Enter your name')),
    field('select', 'citizenship', 'Citizenship', { searchable: true, ...needed('Choose a country'), ...countryOptions }),
    field('date', 'date_of_birth', 'Date of birth', needed('Enter the date', rule('date', 'This date does not exist'))),
  ),
  page(
    submit('Sign'),
    {
      type: 'list',
      style: 'lower-alpha',
      list: ['I own the income that this form covers.', 'I am not a US person.', 'Everything I have entered is true.'],
    },
    field('checkbox', 'certify', 'I certify this under penalty of perjury', needed('Please certify this to continue')),
  ),
]);

const swapFreeForm = form([
  page(
    submit('Request a swap-free account'),
    paragraph('Swap-free accounts are for clients whose faith does not allow interest.'),
    field('checkbox', 'agree', 'I am requesting this for religious reasons', needed('Please agree to continue')),
  ),
]);

type Answers = Record<string, unknown>;

interface Questionnaire {
  description: Form;
  /** Refuses the answers, or applies them. */
  take: (client: Client, answers: Answers) => void;
  /** What the form is filled in with, besides the client's earlier answers. */
  know?: (client: Client) => Answers;
  /** Refuses to ask at all. */
  check?: (client: Client) => void;
  /**
   * Path of the form, where it is not the path of the questionnaire with /web added.
   */
  form?: string;
  method?: 'POST' | 'PUT';
}

/**
 * The keys are paths below users, and the answers are stored under them too. The
 * financial-information route looks up 'user/profile/risk_based', so that key has to change in
 * both places.
 */
const QUESTIONNAIRES: Record<string, Questionnaire> = {
  'user/profile/risk_based': {
    description: riskForm,
    take: (client, answers) => {
      if (answers.loss_question === 'no') throw badInput({ loss_question: 'You could. Please read our risk warning again.' });
      client.riskBased = 'COMPLETED';
    },
  },
  'user/profile/crs': {
    description: crsForm,
    // A client who may not update is refused before the number is looked at. Accepted answers
    // change nothing on the client; the route only stores them.
    take: (client, { tax_number: number }) => {
      if (client.crs === 'NOT_ALLOWED') throw new Refusal(400, 'crsDoesNotAllowUpdate');
      if (number === '000000') throw badInput({ tax_number: 'The tax office does not know this number' });
    },
  },
  'user/profile/mifid': { description: mifidForm, take: () => undefined },
  'user/profile/w8ben': {
    description: w8benForm,
    form: 'user/profile/w8ben/form',
    know: ({ firstName, lastName, birthday }) => ({ full_name: `${firstName} ${lastName}`, date_of_birth: birthday }),
    take: (client) => (client.w8ben = 'SIGNED'),
  },
  'user/profile/islamic': {
    description: swapFreeForm,
    method: 'POST',
    // Runs before the form is shown and again before answers are taken. The order picks the
    // message: 'Started' has its own, and whatever else is not 'Validated' falls to the last line.
    // Once take has set UNDER_PROGRESS, the first line refuses a second request.
    check: (client) => {
      if (client.islamic === 'UNDER_PROGRESS') throw new Refusal(400, 'profileIslamicConversionUnderProgress');
      if (client.validation === 'Started') throw new Refusal(400, 'profileValidationUnderProgress');
      if (client.validation !== 'Validated') throw new Refusal(400, 'customerIsNotValidated');
    },
    take: (client) => (client.islamic = 'UNDER_PROGRESS'),
  },
};

/** What regulators want to know. */
export const questionnaires: Area = (app, { sessions }) => {
  const given = new Map<Client, Record<string, Answers>>();

  for (const [path, { description, take, know, check, form: from = `${path}/web`, method = 'PUT' }] of Object.entries(
    QUESTIONNAIRES,
  )) {
    app.get(`${users}/${from}`, (request) => {
      const client = sessions.clientOf(request);
      check?.(client);
      // Earlier answers are spread last and win over know: a full_name that the client corrected
      // comes back corrected. Either part may be undefined, which adds nothing.
      return fill(description, { ...know?.(client), ...given.get(client)?.[path] });
    });
    app.route({
      method,
      url: `${users}/${path}`,
      handler: (request) => {
        const client = sessions.clientOf(request);
        check?.(client);
        const answers = readAnswers(request, description);
        take(client, answers);
        // Stands after take, which throws to refuse, so refused answers are not stored. The copy
        // keeps the answers to other questionnaires and replaces those under this path.
        given.set(client, { ...given.get(client), [path]: answers });
        return { data: {} };
      },
    });
  }

  app.get(`${users}/registration/profile/financial-information`, (request) => {
    // Sample answers for clients who have not sent the risk form. Trading and loss are missing
    // from them, so three rows follow the heading.
    const answers = given.get(sessions.clientOf(request))?.['user/profile/risk_based'] ?? {
      employment_status: 'employed',
      employer_industry: 'Shipping',
      yearly_income: '100',
    };
    const read = ({ name = '', options: choices, label }: Element): Element => {
      // Turns a key into its text: '100' for yearly_income is shown as '€25,000 to €100,000'. A
      // typed answer such as the industry has no choices and is shown as it was entered.
      const chosen = (choices as { key: string; value: string }[] | undefined)?.find(({ key }) => key === answers[name]);
      return { type: 'text', name, label, value: chosen?.value ?? String(answers[name]) };
    };
    // Leaves out questions without an answer, which read would print as 'undefined'.
    const answered = Object.values(riskQuestions).filter(({ name = '' }) => answers[name] !== undefined);
    return {
      sections: [
        { pages: [{ rows: [heading('Your answers'), ...answered.map(read)].map((element) => ({ elements: [element] })) }] },
      ],
    };
  });

  app.get(`${users}/profile/tax-documents/1042s-form`, (request) => {
    const { firstName, lastName } = sessions.clientOf(request);
    // The rate is text from the query and printed as it came; without it the document says 0 %.
    const { year, tax_percent: rate = 0 } = request.query as { year?: string; tax_percent?: string };
    return { data: { content: pdfOf(`Form 1042-S for ${year}`, `${firstName} ${lastName}`, `Withheld: ${rate} %`) } };
  });
};
