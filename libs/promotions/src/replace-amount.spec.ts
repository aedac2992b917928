import { replaceAmount } from './replace-amount.pipe';

it.each([
  { text: 'A {amount} bonus: {amount} for you', amount: 30, currency: 'USD', shown: 'A $30 bonus: $30 for you' },
  { text: 'A {amount} bonus', amount: 0, currency: 'USD', shown: 'A {amount} bonus' },
  { text: 'A {amount} bonus', amount: 30, currency: null, shown: 'A {amount} bonus' },
])('shows "$shown"', ({ text, amount, currency, shown }) => {
  expect(replaceAmount(text, amount, currency)).toBe(shown);
});
