import { type Spending, type SpendingEnd, injectSpend } from '@wv/core/data-access';
import { injectWatchClient } from '@wv/tokens/auth';
import { injectTellIfLate } from './tell-if-late';

/** As `injectSpend`, for what is paid in a panel or a dialog: clients may have closed it long before the gateway answers. */
export function injectSpendAndTell(): (spending: Spending) => Promise<SpendingEnd> {
  const [spend, tellIfLate, watchClient] = [injectSpend(), injectTellIfLate(), injectWatchClient()];
  return (spending) => tellIfLate(spend(spending), watchClient(), spending.name);
}
