import * as z from 'zod/mini';

/** A schema that returns the fallback where the value does not fit. `z.catch` would bring all the package's tools to every page. */
export const schemaWithFallback = <Schema extends z.core.$ZodType>(schema: Schema, fallback: z.output<Schema>) =>
  new z.ZodMiniCatch({ type: 'catch', innerType: schema, catchValue: () => fallback }) as z.ZodMiniCatch<Schema>;
