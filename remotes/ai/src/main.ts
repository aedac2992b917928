import { startAlone } from '@wv/start-up';
import { AiEntry } from './entry';
import { versions } from './versions';

startAlone(AiEntry, { name: 'ai', versions, find: () => import('./exposed') });
