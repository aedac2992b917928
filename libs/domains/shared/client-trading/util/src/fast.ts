import * as z from 'zod/mini';

type Check = (value: unknown) => boolean;

const unsupported = (what: string): never => {
  throw new Error(`There is no fast check of ${what}`);
};

/** Follows zod's own tree of a schema, without generated code: the content policy allows none. */
function checkerOf(schema: z.core.$ZodType): Check {
  const { def, values } = (schema as z.core.$ZodTypes)._zod;
  const settings = def as { check?: unknown; coerce?: unknown };
  if (def.checks?.length || settings.check || settings.coerce) {
    if (!/^(string|number|boolean)$/.test(def.type)) return unsupported(`a ${def.type} with rules`);
    // Formats and limits are zod's to judge; a value that it would change is left to it.
    return (value) => {
      const result = schema._zod.run({ value, issues: [] }, { async: false }) as z.core.ParsePayload;
      return !result.issues.length && Object.is(result.value, value);
    };
  }
  switch (def.type) {
    case 'string':
    case 'boolean':
      return (value) => typeof value === def.type;
    case 'number':
      return Number.isFinite;
    case 'enum':
    case 'literal':
      return (value) => !!values?.has(value as never);
    case 'nullable': {
      const fits = checkerOf(def.innerType);
      return (value) => value === null || fits(value);
    }
    case 'optional': {
      const fits = checkerOf(def.innerType);
      return (value) => value === undefined || fits(value);
    }
    case 'union': {
      const options = def.options.map(checkerOf);
      return (value) => options.some((fits) => fits(value));
    }
    case 'array': {
      const fits = checkerOf(def.element);
      return (value) => Array.isArray(value) && value.every(fits);
    }
    case 'object': {
      if (def.catchall && (def.catchall as z.core.$ZodTypes)._zod.def.type !== 'unknown') return unsupported('a strict object');
      const members = Object.entries(def.shape).map(([key, member]) => [key, checkerOf(member)] as const);
      return (value) => {
        if (typeof value !== 'object' || !value || Array.isArray(value)) return false;
        for (const [key, fits] of members) if (!fits((value as Record<string, unknown>)[key])) return false;
        return true;
      };
    }
    default:
      return unsupported(def.type);
  }
}

/**
 * The same schema for large lists that come fresh from JSON: many times faster while all is well. It keeps the value itself,
 * members included that the schema does not name. zod still words every error.
 */
export function fast<Schema extends z.core.$ZodType>(schema: Schema): Schema {
  const fits = checkerOf(schema);
  return z.withParser(schema, (value) => (fits(value) ? (value as z.core.output<Schema>) : z.INVALID));
}
