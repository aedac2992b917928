import { startAlone } from '@wv/start-up';
import { CompetitionsEntry } from './entry';

/** Only called by this application's own page: exposed modules may share this file, and the shell's page loads those too. */
export const start = () =>
  startAlone(CompetitionsEntry, { name: 'competitions', versions: VERSIONS, find: () => import('./exposed') });
