import * as z from 'zod/mini';

export const MarginFactorsResponseSchema = z.object({
  a: z.number(),
  b: z.number(),
  c: z.number(),
  d: z.number(),
  e: z.number(),
  f: z.number(),
  g: z.number(),
  h: z.number(),
  i: z.number(),
  j: z.number(),
  k: z.number(),
  l: z.number(),
  m: z.number(),
  n: z.number(),
  o: z.number(),
  p: z.number(),
});
