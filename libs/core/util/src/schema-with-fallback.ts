import * as z from 'zod/mini';

/** A schema that returns the fallback where the value does not fit. */
export const schemaWithFallback = <Schema extends z.core.$ZodType>(schema: Schema, fallback: z.output<Schema>) =>
  z.catch(schema, fallback);
