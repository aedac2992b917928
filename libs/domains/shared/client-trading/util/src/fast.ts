import * as z from 'zod/mini';

type Check = (value: unknown) => boolean;

const unsupported = (what: string): never => {
  throw new Error(`There is no fast check of ${what}`);
};

/** Formats, limits and the like. */
function hasRules({ _zod }: z.core.$ZodType): boolean {
  const { checks, check, coerce } = _zod.def as { checks?: unknown[]; check?: unknown; coerce?: unknown };
  return !!(checks?.length || check || coerce);
}

/**
 * Follows zod's own tree of a schema, without generated code: the content policy allows none. The client waits for its
 * first run, which nothing has warmed up: hence the plain loops.
 */
function checkerOf(schema: z.core.$ZodType): Check {
  const { def, values } = (schema as z.core.$ZodTypes)._zod;
  if (hasRules(schema)) {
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
      return (value) => {
        if (!Array.isArray(value)) return false;
        for (let at = 0; at < value.length; at++) if (!fits(value[at])) return false;
        return true;
      };
    }
    case 'object': {
      if (def.catchall && (def.catchall as z.core.$ZodTypes)._zod.def.type !== 'unknown') return unsupported('a strict object');
      const keys = Object.keys(def.shape);
      const members = Object.values(def.shape);
      const checks = members.map(checkerOf);
      const isText = members.map((member) => member._zod.def.type === 'string' && !hasRules(member));
      return (value) => {
        if (typeof value !== 'object' || !value || Array.isArray(value)) return false;
        for (let at = 0; at < keys.length; at++) {
          const member = (value as Record<string, unknown>)[keys[at]];
          // Most are plain texts, which cost no call here.
          if (!(isText[at] && typeof member === 'string') && !checks[at](member)) return false;
        }
        return true;
      };
    }
    default:
      return unsupported(def.type);
  }
}

/**
 * The same schema for large lists that come fresh from JSON: many times faster while all is well. It returns the value itself,
 * with any members that the schema doesn't name. zod still words every error.
 */
export function fast<Schema extends z.core.$ZodType>(schema: Schema): Schema {
  const fits = checkerOf(schema);
  return z.withParser(schema, (value) => (fits(value) ? (value as z.core.output<Schema>) : z.INVALID));
}
