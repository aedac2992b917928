import { answerEvents } from '@wv/social-trading/core/start';

/** For the start of the application that carries this library. */
export const answerCompetitionEvents = (): void =>
  answerEvents('competitions', async () => (await import('./vocabulary')).vocabulary);
