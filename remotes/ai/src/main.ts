import { startAlone } from '@wv/start-up';
import { AiEntry } from './entry';

/** Only called by this application's own page: exposed modules may share this file, and the shell's page loads those too. */
export const start = () => startAlone(AiEntry, { name: 'ai', versions: VERSIONS, find: () => import('./exposed') });
