import { answerArea } from './answer-area';

/** For the start of an application that carries this library, with what answers events of its own. */
export function answerEvents(...area: Parameters<typeof answerArea>): void {
  answerArea('social trading', async () => (await import('./vocabulary')).vocabulary);
  answerArea(...area);
}
