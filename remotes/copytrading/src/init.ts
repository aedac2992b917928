import { initMfe } from '@wv/core/containers';
import { environment } from './environment';

/** Runs once, when the shell first needs this application. */
export const init = (): void => initMfe({ versions: VERSIONS, environment, appFolder: 'copytrading' });
