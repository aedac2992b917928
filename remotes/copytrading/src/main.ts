import { startAlone } from '@wv/start-up';
import { CopytradingEntry } from './entry';

/** Only called by this application's own page: exposed modules may share this file, and the shell's page loads those too. */
export const start = () =>
  startAlone(CopytradingEntry, { name: 'copytrading', versions: VERSIONS, find: () => import('./exposed') });
