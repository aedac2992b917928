import { markOf } from './symbol-mark';

it.each([
  ['EURUSD', ['EU', 'US']],
  ['USD/CNH.x', ['US', 'CN']],
  ['XAUUSD', 'Au'],
  ['BTCEUR', 'B'],
  ['USOIL', 'OIL'],
  ['JPN225', '225'],
  ['AAPL', 'A'],
  ['TOYOTA', 'T'],
  ['', ''],
])('marks %s with %j', (symbol, expected) => {
  const mark = markOf(symbol);
  expect('flags' in mark ? mark.flags : mark.letters).toEqual(expected);
});
