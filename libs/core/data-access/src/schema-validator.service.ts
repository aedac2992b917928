import { Service, inject } from '@angular/core';
import * as z from 'zod/mini';
import { Logger } from './logging/logger';

/** Already logged where it arose: later error handling does not report it again. */
export class SchemaValidationError extends Error {
  readonly handled = true;
}

export interface ValidationContext {
  endpoint: string;
  /** The schema's name in the code; by default its description. */
  schema?: string;
}

/** Lets nothing from outside into the application that does not have the declared shape. */
@Service()
export class SchemaValidatorService {
  private readonly logger = inject(Logger);

  validate<Schema extends z.core.$ZodType>(schema: Schema, data: unknown, context?: ValidationContext): z.output<Schema> {
    const result = z.safeParse(schema, data);
    if (result.success) return result.data;

    const name = context?.schema || z.globalRegistry.get(schema)?.description || 'Schema';
    const head = `${name} validation failed${context ? ` at ${context.endpoint}` : ''}`;
    const issues = Object.fromEntries(result.error.issues.map((issue) => [issue.path.join('.') || '_', describe(issue)]));
    this.logger.error(`${head}:`, issues);
    throw new SchemaValidationError(`${head}: ${JSON.stringify(issues)}`);
  }
}

/** The schema library's own texts are left out of the build, and say no more than "Invalid input". */
const describe = (issue: z.core.$ZodIssue): string =>
  'expected' in issue ? `${issue.message}: expected ${issue.expected}` : issue.message;
