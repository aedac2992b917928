import { type Spending, type SpendingEnd, injectSpend } from '@wv/core/data-access';
import { injectWatchClient } from '@wv/tokens/auth';
import { injectTellIfSlow } from './tell-if-late';

/**
 * As `injectSpend`, for what is paid in a panel or a dialog: clients may have closed it long before the gateway answers.
 * @param tell `injectTellIfLate` where no page tells what became of it after a reload.
 */
export function injectSpendAndTell(tell = injectTellIfSlow()): (spending: Spending) => Promise<SpendingEnd> {
  const [spend, watchClient] = [injectSpend(), injectWatchClient()];
  return (spending) => tell(spend(spending), watchClient(), spending.name);
}
