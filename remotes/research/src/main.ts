import { startAlone } from '@wv/start-up';
import { ResearchEntry } from './entry';
import { versions } from './versions';

startAlone(ResearchEntry, { name: 'research', versions, find: () => import('./exposed') });
