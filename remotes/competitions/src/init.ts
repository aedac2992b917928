import { answerCompetitionEvents } from '@feature/competitions';
import { initMfe } from '@wv/core/containers';
import { environment } from './environment';

/** Runs once, when the shell or another application first needs this one. */
export function init(): void {
  initMfe({ versions: VERSIONS, environment, appFolder: 'competitions' });
  answerCompetitionEvents();
}
