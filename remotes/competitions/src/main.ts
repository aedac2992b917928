import { startAlone } from '@wv/start-up';
import { CompetitionsEntry } from './entry';
import { versions } from './versions';

/** Only this application's own page calls it: what is exposed may share this file, and is loaded by the shell's page too. */
export const start = () => startAlone(CompetitionsEntry, { name: 'competitions', versions, find: () => import('./exposed') });
