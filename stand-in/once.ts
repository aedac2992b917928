import type { FastifyRequest } from 'fastify';
import type { Client } from './clients/clients.ts';
import { ofEach } from './of-each.ts';

/** Work under a reference is never done twice: the same request again gets the first one's answer. */
export function doOnce() {
  const answersOf = ofEach<Client, Map<string, object>>(() => new Map());
  return (client: Client, request: FastifyRequest, work: () => object): object => {
    const reference = request.headers['vz-reference-id'];
    if (typeof reference !== 'string') return work();
    const answers = answersOf(client);
    const answer = answers.get(reference) ?? work();
    answers.set(reference, answer);
    return answer;
  };
}
