import { initMfe } from '@wv/core/containers';
import { environment } from './environment';
import { versions } from './versions';

/** Runs once, when the shell first needs this application. */
export const init = (): void => initMfe({ versions, environment, appFolder: 'funding' });
