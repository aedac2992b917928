import { startAlone } from '@wv/start-up';
import { ResearchEntry } from './entry';

/** Only called by this application's own page: exposed modules may share this file, and the shell's page loads those too. */
export const start = () => startAlone(ResearchEntry, { name: 'research', versions: VERSIONS, find: () => import('./exposed') });
