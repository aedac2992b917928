import { startAlone } from '@wv/start-up';
import { CompetitionsEntry } from './entry';
import { environment } from './environment';
import { routes } from './routes';
import { versions } from './versions';

startAlone(CompetitionsEntry, routes, environment.applicationName, versions);
