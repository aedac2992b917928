import { answerCopyEvents } from '@feature/copy-trading';
import { initMfe } from '@wv/core/containers';
import { environment } from './environment';

/** Runs once, when the shell or another application first needs this one. */
export function init(): void {
  initMfe({ versions: VERSIONS, environment, appFolder: 'copytrading' });
  answerCopyEvents();
}
