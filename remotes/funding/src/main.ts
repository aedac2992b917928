import { startAlone } from '@wv/start-up';
import { FundingEntry } from './entry';
import { versions } from './versions';

/** Only called by this application's own page: exposed modules may share this file, and the shell's page loads those too. */
export const start = () =>
  startAlone(FundingEntry, { name: 'funding', versions, find: () => import('./exposed'), routes: './Matchers' });
