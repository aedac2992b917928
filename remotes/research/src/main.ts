import { startAlone } from '@wv/start-up';
import { ResearchEntry } from './entry';
import { environment } from './environment';
import { routes } from './routes';
import { versions } from './versions';

startAlone(ResearchEntry, routes, environment.applicationName, versions);
