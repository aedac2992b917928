import { replaceAmount } from './replace-amount.pipe';

it.each([
  { text: 'A {amount} bonus: {amount} for you', amount: 30, currency: 'USD', shown: 'A $30 bonus: $30 for you' },
  { text: 'A {amount} bonus', amount: 0, currency: 'USD', shown: 'A {amount} bonus' },
  { text: 'A {amount} bonus', amount: 30, currency: null, shown: 'A {amount} bonus' },
])('shows "$shown"', ({ text, amount, currency, shown }) => {
  expect(replaceAmount(text, amount, currency)).toBe(shown);
});

it('keeps the currency before its amount between Arabic words', () => {
  document.dir = 'rtl';
  expect(replaceAmount('اربح {amount} عن كل صديق', 35, 'USD')).toBe('اربح \u2066$35\u2069 عن كل صديق');
  document.dir = '';
});
