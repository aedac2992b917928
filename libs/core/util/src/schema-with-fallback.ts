import * as z from 'zod/mini';

/**
 * A schema that returns the fallback where the value does not fit. `z.catch` would bring all the package's tools to every page.
 * @param note Hears why it doesn't.
 */
export const schemaWithFallback = <Schema extends z.core.$ZodType>(
  schema: Schema,
  fallback: z.output<Schema>,
  note?: (issues: readonly z.core.$ZodIssue[]) => void,
) => {
  const catchValue = ({ error }: z.core.$ZodCatchCtx) => {
    note?.(error.issues);
    return fallback;
  };
  return new z.ZodMiniCatch({ type: 'catch', innerType: schema, catchValue }) as z.ZodMiniCatch<Schema>;
};
