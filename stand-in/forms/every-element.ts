import { type Area, badInput, bodyOf } from '../gateway.ts';
import { callingCodes, countryOptions } from './countries.ts';
import { field, form, heading, needed, next, options, page, paragraph, rule, submit } from './describe.ts';

/**
 * Goes into the script as JSON. A country without an entry here, such as FR, gets an empty list
 * from citiesOf.
 */
const cities = { DE: ['Berlin', 'Hamburg'], GR: ['Athens', 'Patras', 'Chania'], CY: ['Limassol'] };

/**
 * Within this template only the cities are filled in; the rest stays source text, so a backtick or
 * a dollar sign with a brace inside it would be taken as part of the template. Most functions pick
 * answers by field name from their first argument, while isPalindrome takes the text itself and
 * returns an empty string when it is valid. With a price of 2 and a volume of 3, sum gives 6; if
 * either is missing or 0, it gives null. The functions forever and broken fail on purpose, to show
 * what a form does then.
 */
const script = `
  const cities = ${JSON.stringify(cities)};
  function citiesOf({ country }) { return (cities[country] || []).map((name) => ({ key: name, value: name })); }
  function greeting({ nickname }) { return nickname ? 'Hello, <b>' + nickname + '</b>' : 'Who are you?'; }
  function isShown({ show_more }) { return show_more === true; }
  function isElsewhere({ country }) { return country !== 'GR'; }
  function consent({ country }) { return 'I live in ' + (country || 'no country that I name'); }
  function sum({ price, volume }, form) { return price && volume ? price * volume : null; }
  function half({ price }) { return price ? price / 2 : null; }
  function isPalindrome(text) { return text === text.split('').reverse().join('') ? '' : 'Read it backwards: it has to be the same'; }
  function forever() { for (;;); }
  function broken() { throw new Error('on purpose'); }
`;
/**
 * For "sum", "price" and "volume" it gives the method "sum" with both fields to depend on. The
 * method has to match a function in the script and the fields names in the form, as nothing here
 * checks either.
 */
const on = (method: string, ...names: string[]) => ({ method, depends_on_fields: names });

/**
 * Several values are chosen so that a limit can be reached. A birthday of 2009-05-01 keeps within
 * date_max but breaks the beforeDate rule of 2008-01-01, and "markets" offers three choices where
 * two are the most. The equalTo rule holds the name of the other field, not a password. The
 * pattern of "endless" can split a row of a's in a number of ways that doubles with each letter,
 * so a long row ending in b keeps a backtracking matcher busy; the blank in the pattern of "words"
 * rules that out.
 */
const everything = form(
  [
    page(
      next,
      heading('Every element', 'Second line of a heading'),
      { type: 'heading', sub_heading: 'A heading below <b>the first</b>' },
      paragraph('', { js_value: on('greeting', 'nickname') }),
      [
        field('text', 'nickname', 'Text', needed('Enter a name')),
        field('text', 'palindrome', 'Checked by the script', { validations: [rule('jsValidation', '', 'isPalindrome')] }),
      ],
      field('email', 'email', 'E-mail (optional)', { validations: [rule('email', 'Enter a valid e-mail address')] }),
      field('textarea', 'remarks', 'Text area', {
        placeholder: 'As long as you like',
        desktopRows: 3,
        validations: [rule('maxlength', 'At most 200 characters', 200)],
      }),
      [
        field('select', 'country', 'Searchable select', { searchable: true, ...needed('Choose a country'), ...countryOptions }),
        field('select', 'city', 'Select with options of the script', { options: [], js_options: on('citiesOf', 'country') }),
      ],
      field('multi_select', 'markets', 'Several choices', {
        max_length: 2,
        ...options(['forex', 'Forex'], ['gold', 'Gold'], ['shares', 'Shares']),
      }),
      field('multi_select', 'days', 'Several choices, all in sight', {
        is_expanded: true,
        ...options(['mo', 'Monday'], ['tu', 'Tuesday'], ['we', 'Wednesday']),
      }),
      field('checkbox', 'consent', 'Consent', { js_label: on('consent', 'country') }),
      field('toggle_prompt', 'show_more', 'Is there more? <clickable>Show it</clickable>', { value: false }),
      field('text', 'more', 'Hidden until asked for', { js_visibility: on('isShown', 'show_more') }),
      field('text', 'greek_only', 'Enabled in Greece alone', { js_disabled: { ...on('isElsewhere', 'country') } }),
    ),
    page(
      next,
      paragraph(
        'Words can <clickable margin_info>explain themselves</clickable>, also <clickable other_info>twice</clickable>.',
        {
          style: 'note',
          tooltips: [
            { name: 'margin_info', title: 'A title', subtitle: 'And what there is to say.' },
            { name: 'other_info', subtitle: 'Without a title.', icon: 'alert' },
          ],
        },
      ),
      [
        field('currency', 'price', 'Amount', { decimals: 2 }),
        field('currency', 'volume', 'Amount without decimals', { decimals: 0 }),
      ],
      field('currency', 'half_price', 'Half of the first', { js_value: on('half', 'price') }),
      field('hidden', 'sum', '', { js_value: on('sum', 'price', 'volume') }),
      [
        field('date', 'birthday', 'Date', {
          value: '1990-04-23',
          date_max: '2010-12-31',
          validations: [rule('date', 'This date does not exist'), rule('beforeDate', 'You have to be of age', '2008-01-01')],
        }),
        field('date', 'start', 'Date (optional)'),
      ],
      field('date_range', 'period', 'Period', { value: { start: '2026-01-01', end: '2026-01-31' } }),
      field('phone', 'phone', 'Phone (optional)', {
        country_calling_code: { name: 'country_calling_code', value: 'DE', options: callingCodes },
        phone_number: { name: 'phone_number', value: '' },
        validations: { default: [rule('regex', 'Digits only', '^[0-9 ]+$')] },
      }),
      field('password', 'password', 'Password', {
        bullet_validations: [rule('', 'At least 8 characters', '.{8}'), rule('', 'A digit', '[0-9]')],
      }),
      field('password', 'password_confirmation', 'Repeat the password', {
        validations: [rule('equalTo', "The passwords don't match", 'password')],
      }),
    ),
    page(
      submit('Send'),
      field('radio_button', 'frequency', 'Radio buttons', options(['often', 'Often'], ['rarely', 'Rarely'])),
      field('radio_button', 'side', 'Plain radios', { style: 'radio-option', ...options(['left', 'Left'], ['right', 'Right']) }),
      field('select', 'trading_platform_type', 'Tiles', options(['MT5', 'MetaTrader 5'], ['MT4', 'MetaTrader 4'])),
      field('radio_box', 'account_type', 'Account types', {
        options: [
          { key: 'standard', value: 'Standard', description: '<ul><li>No commission</li></ul>' },
          { key: 'shares', value: 'Shares', description: '<ul><li>Dividends</li></ul>' },
        ],
      }),
      { type: 'horizontal_divider' },
      { type: 'list', style: 'lower-alpha', list: ['First', 'Second'] },
      { type: 'multi_level_list', list: [{ title: 'Outer', subtitle: 'With a note', children: [{ title: 'Inner' }] }] },
      { type: 'html', text: '<b>Free markup</b> with <i>emphasis</i>' },
      { type: 'disabled_copiable_text', label: 'Read and copy', value: 'WV-2026-0042' },
      {
        type: 'instructions_list',
        list: [
          'Pay into this account:',
          { label: 'IBAN', value: 'CY17 0020 0128 0000 0012 0052 7600', printable: true, copyToClipboard: true },
        ],
        printButton: { label: 'Print' },
      },
      field('text', 'stuck', 'Its script never ends', { js_value: on('forever', 'nickname') }),
      field('text', 'broken', 'Its script fails', { js_value: on('broken', 'nickname') }),
      field('text', 'words', 'Words with one blank between them', {
        validations: [rule('regex', 'Letters, and one blank at a time', '^[A-Za-z]+( [A-Za-z]+)*$')],
      }),
      field('text', 'endless', 'Its pattern never ends', { validations: [rule('regex', 'Nothing but a', '^(a+)+$')] }),
      {
        type: 'action_buttons_group',
        buttons: [{ code: 'help', label: 'Ask for help', level: 'border', data: { topic: 'forms' } }],
      },
    ),
  ],
  script,
);

/** A form for those who work on forms: it holds every element and every hook, and refuses the nickname "nobody". */
export const everyElement: Area = (app) => {
  app.get('/stand-in/form/web', () => everything);
  // Uses bodyOf instead of readAnswers, so missing answers are not refused and even an empty form
  // comes back.
  app.put('/stand-in/form', (request) => {
    const answers = bodyOf(request);
    // Refuses with two reasons at once: one belongs to a field, the other to a name that the form
    // doesn't have, so that a page also has to cope with a message it can't place.
    if (answers.nickname === 'nobody')
      throw badInput({ nickname: 'Somebody has to be here', nowhere: 'This belongs to no field' });
    return { data: answers };
  });
};
