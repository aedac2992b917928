import { findDestination } from './destination';

const elements = [
  { type: 'currency', name: 'amount', label: 'Amount' },
  { type: 'text', name: 'account', label: 'Account' },
  { type: 'text', name: 'card_number', label: 'Card number' },
  { type: 'text', name: 'digits', label: 'On the back' },
  { type: 'password', name: 'word', label: 'Password' },
  {
    type: 'phone',
    name: 'phone',
    label: 'Phone',
    country_calling_code: { name: 'code', options: [{ key: 'ZA', value: '+27' }] },
  },
  { type: 'select', name: 'bank', label: 'Bank', options: [{ key: 'b1', value: 'First Bank' }] },
];
const form = { sections: [{ pages: [{ rows: [{ elements }] }] }] };

it.each([
  [{ amount: 50, account: 'DE02 1203 0000 0000 2020 51' }, 'Account: DE02 1203 0000 0000 2020 51'],
  [{ account: 'bc1qxy2kgdygjrsqtzq2n0yrf2493p83kkfjhx0wlh' }, 'Account: bc1qxy2kgdygjrsqtzq2n0yrf2493p83kkfjhx0wlh'],
  [{ account: '123456789012345' }, 'Account: 123456789012345'],
  [{ phone: { country_calling_code: 'ZA', phone_number: '215550134' } }, 'Phone: +27 215550134'],
  [{ phone: { country_calling_code: 'ZA', phone_number: '' }, account: '' }, ''],
  [{ bank: 'b1' }, 'Bank: First Bank'],
  [{ card_number: '4111 1111 1111 1112' }, 'Card number: •••• 1112'],
  [{ account: '4111-1111-1111-1111' }, 'Account: •••• 1111'],
  [{ digits: '123', word: 'secret' }, ''],
])('says where the money goes, and no whole card number or code: %o', (answers, shown) => {
  const lines = findDestination(form, answers);
  expect(lines.map(({ label, text }) => `${label}: ${text}`).join('\n')).toBe(shown);
});
