import type { OwnStrategy, StrategyChange } from './own-strategy';
import { changesOf, editModel } from './strategy-form';

const strategy = {
  id: '1',
  name: 'Harbour Lights',
  description: null,
  commission: 20,
  minimumInvestment: 200,
  feesDestination: 'account',
  isPasswordProtected: false,
} as OwnStrategy;
const unknown = { ...strategy, minimumInvestment: undefined };
const locked = { ...strategy, isPasswordProtected: true };

it.each<[what: string, strategy: OwnStrategy, answers: object, change: StrategyChange]>([
  ['nothing has changed', strategy, {}, {}],
  ['blanks around a name', strategy, { name: ' Harbour Lights ' }, {}],
  ['a name and a fee', strategy, { name: 'Night Desk', performance_fee: '15' }, { name: 'Night Desk', performance_fee: 15 }],
  ['a name beside a minimum that is unknown', unknown, { name: 'Night Desk' }, { name: 'Night Desk' }],
  ['a new password', strategy, { passwordToggle: true, password: 'tide' }, { password: 'tide' }],
  ['a password that stays', locked, { passwordToggle: true, password: '' }, {}],
  ['a password taken away', locked, { passwordToggle: false, password: 'typed before' }, { password: '' }],
  ['fees to the wallet', strategy, { feesDestination: 'wallet' }, { feesDestination: 'wallet' }],
])('sends only what differs: %s', (_, of, answers, change) => {
  expect(changesOf(of, { ...editModel(of), ...answers })).toEqual(change);
});
