import { startAlone } from '@wv/start-up';
import { FundingEntry } from './entry';

/** Only called by this application's own page: exposed modules may share this file, and the shell's page loads those too. */
export const start = () =>
  startAlone(FundingEntry, { name: 'funding', versions: VERSIONS, find: () => import('./exposed'), routes: './Matchers' });
