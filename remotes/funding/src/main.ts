import { startAlone } from '@wv/start-up';
import { FundingEntry } from './entry';
import { environment } from './environment';
import { routes } from './matchers';
import { versions } from './versions';

startAlone(FundingEntry, routes, environment.applicationName, versions);
