import { extraSchema, momentSchema, textSchema } from '@wv/core/util';
import * as z from 'zod/mini';

export const Rating = { Good: 'GOOD', Bad: 'BAD' } as const;
export type Rating = (typeof Rating)[keyof typeof Rating];

/** A question of the client with the assistant's answer. */
export const exchangeSchema = z.object({
  id: z.string(),
  question: z.string(),
  /** Markdown. */
  answer: z.string(),
  /** When this answer was asked for: its prices and figures are of that moment. */
  askedAt: momentSchema,
  rating: z.nullish(z.enum(Rating)),
  /** The instrument that the answer is about. */
  symbol: extraSchema(z.string()),
  /** The agency's article that says more. */
  article: extraSchema(z.object({ id: textSchema, title: z.string(), language: z.string() })),
});
export type Article = NonNullable<z.output<typeof exchangeSchema>['article']>;
export type Exchange = z.output<typeof exchangeSchema>;

/** A question that may not have an answer yet. */
export type Question = Exchange | (Pick<Exchange, 'id' | 'question'> & { answer?: undefined });
