import type { FastifyRequest } from 'fastify';
import type { Client } from './clients/clients.ts';

/** Work under a reference is never done twice: the same request again gets the first one's answer. */
export function doOnce() {
  const done = new Map<Client, Map<string, object>>();
  return (client: Client, request: FastifyRequest, work: () => object): object => {
    const reference = request.headers['vz-reference-id'];
    if (typeof reference !== 'string') return work();
    const answers = done.get(client) ?? new Map<string, object>();
    done.set(client, answers);
    const answer = answers.get(reference) ?? work();
    answers.set(reference, answer);
    return answer;
  };
}
