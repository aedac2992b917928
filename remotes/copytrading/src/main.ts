import { startAlone } from '@wv/start-up';
import { CopytradingEntry } from './entry';
import { environment } from './environment';
import { routes } from './routes';
import { versions } from './versions';

startAlone(CopytradingEntry, routes, environment.applicationName, versions);
