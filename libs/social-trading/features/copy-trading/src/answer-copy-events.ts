import { answerEvents } from '@wv/social-trading/core/start';

/** For the start of the application that carries this library. */
export const answerCopyEvents = (): void => answerEvents('copy trading', async () => (await import('./vocabulary')).vocabulary);
