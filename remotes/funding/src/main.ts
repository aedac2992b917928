import { startAlone } from '@wv/start-up';
import { FundingEntry } from './entry';
import { versions } from './versions';

startAlone(FundingEntry, { name: 'funding', versions, find: () => import('./exposed'), routes: './Matchers' });
