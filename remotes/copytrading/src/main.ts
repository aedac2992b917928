import { startAlone } from '@wv/start-up';
import { CopytradingEntry } from './entry';
import { versions } from './versions';

startAlone(CopytradingEntry, { name: 'copytrading', versions, find: () => import('./exposed') });
