import { Service, inject } from '@angular/core';
import { takeSkipped } from '@wv/core/util';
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
  private readonly reported = new Set<string>();

  validate<Schema extends z.core.$ZodType>(schema: Schema, data: unknown, context?: ValidationContext): z.output<Schema> {
    takeSkipped(); // by whoever reads without this service
    const result = z.safeParse(schema, data);
    const place = context ? ` at ${context.endpoint}` : '';
    const name = context?.schema || z.globalRegistry.get(schema)?.description || 'Schema';
    if (result.success) {
      this.reportSkipped(`${name} skipped entries${place}`, describeAll(takeSkipped()));
      return result.data;
    }
    const head = `${name} validation failed${place}`;
    const issues = describeAll(result.error.issues);
    this.logger.error(`${head}:`, issues);
    throw new SchemaValidationError(`${head}: ${JSON.stringify(issues)}`);
  }

  /** Once for each reason: many lists are read again and again. */
  private reportSkipped(head: string, issues: Record<string, string>): void {
    const report = `${head}: ${JSON.stringify(issues)}`;
    if (!Object.keys(issues).length || this.reported.has(report)) return;
    this.reported.add(report);
    this.logger.warn(`${head}:`, issues);
  }
}

const describeAll = (issues: readonly z.core.$ZodIssue[]): Record<string, string> =>
  Object.fromEntries(issues.map((issue) => [issue.path.join('.') || '_', describe(issue)]));

/** The schema library's own texts are left out of the build, and say no more than "Invalid input". */
const describe = (issue: z.core.$ZodIssue): string =>
  'expected' in issue ? `${issue.message}: expected ${issue.expected}` : issue.message;
