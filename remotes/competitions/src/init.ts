import { initMfe } from '@wv/core/containers';
import { environment } from './environment';

export { answerCompetitionEvents as answerEvents } from '@feature/competitions';

/** Runs once, when the shell or another application first needs this one. */
export function init(): void {
  initMfe({ versions: VERSIONS, environment, appFolder: 'competitions' });
}
