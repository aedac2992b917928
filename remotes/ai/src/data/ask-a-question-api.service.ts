import { Service, inject } from '@angular/core';
import { Gateway } from '@wv/core/data-access';
import { extraSchema, readableListSchema } from '@wv/core/util';
import { AIEligibilityResponseSchema, EligibilityFlagAction } from '@wv/domains/shared/user';
import * as z from 'zod/mini';
import { exchangeSchema } from './exchange';

export const ASSISTANT = '/pubapi/assistant/v1';

/** The newest exchanges, or those before one of them, in the order in which they took place. */
const conversationSchema = z.object({ exchanges: readableListSchema(exchangeSchema), hasOlder: z.boolean() });

/** Whether the client may ask, and how many questions of the day are used up. */
const allowanceSchema = z.extend(AIEligibilityResponseSchema.shape.data, {
  asked: extraSchema(z.number()),
  limit: extraSchema(z.number()),
  /** What the client can do to raise the limit. */
  action: extraSchema(z.enum(EligibilityFlagAction)),
});
export type Allowance = z.output<typeof allowanceSchema>;

const suggestionsSchema = z.array(z.object({ title: z.string() }));
export type Suggestion = z.output<typeof suggestionsSchema>[number];

/** In ms: an answer may take longer than a figure. */
const LONGEST_THOUGHT = 90_000;

/** Questions to the assistant, and what surrounds them. */
@Service({ autoProvided: false })
export class AskAQuestionApiService {
  private readonly gateway = inject(Gateway);

  getAllowance() {
    return this.gateway.get(`${ASSISTANT}/eligibility`, allowanceSchema, {
      unwrap: true,
      tag: '[AI][Chat] loading the daily limit',
    });
  }

  getSuggestions() {
    return this.gateway.get(`${ASSISTANT}/suggestions`, suggestionsSchema, {
      unwrap: true,
      tag: '[AI][Chat] loading suggested questions',
    });
  }

  getConversation(before?: string) {
    const query = before ? { before } : undefined;
    return this.gateway.get(`${ASSISTANT}/questions`, conversationSchema, {
      unwrap: true,
      tag: '[AI][Chat] loading messages',
      query,
    });
  }

  /** A question that is sent again with the same id is answered and counted once. */
  ask(id: string, question: string) {
    const body = { id, question };
    return this.gateway.post(`${ASSISTANT}/questions`, exchangeSchema, {
      unwrap: true,
      tag: '[AI][Chat] asking',
      body,
      timeout: LONGEST_THOUGHT,
    });
  }

  regenerate(id: string) {
    const call = { unwrap: true, tag: '[AI][Chat] asking for another answer', params: { id }, timeout: LONGEST_THOUGHT };
    return this.gateway.post(`${ASSISTANT}/questions/:id/answer`, exchangeSchema, call);
  }
}
