import { startAlone } from '@wv/start-up';
import { AiEntry } from './entry';
import { environment } from './environment';
import { routes } from './routes';
import { versions } from './versions';

startAlone(AiEntry, routes, environment.applicationName, versions);
