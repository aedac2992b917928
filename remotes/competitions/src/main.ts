import { startAlone } from '@wv/start-up';
import { CompetitionsEntry } from './entry';
import { versions } from './versions';

startAlone(CompetitionsEntry, { name: 'competitions', versions, find: () => import('./exposed') });
