import { answerEvents, loadVocabulary } from '@wv/social-trading/core/start';

/** For the application that carries this library. */
export const answerCompetitionEvents = (): Promise<void> =>
  answerEvents(loadVocabulary, async () => (await import('./vocabulary')).vocabulary);
