import { HttpErrorResponse } from '@angular/common/http';

/** The refusals that every area of the gateway knows. An area adds its own. */
export const BaseErrorType = {
  InternalServerError: 'internalServerError',
  NotFoundEndpoint: 'notFoundEndpoint',
  Unauthorized: 'unauthorized',
  BadUserInput: 'badUserInput',
} as const;
export type BaseErrorType = (typeof BaseErrorType)[keyof typeof BaseErrorType];

/** A refused field of the input. */
export interface TargetedReason {
  target: string;
  /** The gateway's words for it. */
  message?: string;
}

export interface ErrorBody<Type extends string = string> {
  type: Type;
  reason?: unknown;
  payload?: unknown;
}

/** What the gateway calls its refusal; empty for every other failure, such as a lost connection. */
export const refusalTypeOf = (error: unknown): string =>
  error instanceof HttpErrorResponse ? String((error.error as Partial<ErrorBody> | null)?.type ?? '') : '';

/** Makes the test whether an error is the gateway's refusal with one of these types. */
export function isHttpErrorWithBodyFactory<Type extends string>(types: Readonly<Record<string, Type>>) {
  const known = new Set<string>(Object.values(types));
  return (error: unknown): error is HttpErrorResponse & { readonly error: ErrorBody<Type> } => known.has(refusalTypeOf(error));
}

/** An area calls it once, then makes one test for each group of types that it treats alike. */
export const createErrorTypeGuardFactory =
  <Type extends string>() =>
  <Listed extends Type>(types: readonly Listed[]) =>
  (type: string): type is Listed =>
    types.some((listed) => listed === type);

export const isTargetedReasonArray = (value: unknown): value is TargetedReason[] =>
  Array.isArray(value) &&
  value.every((entry: Partial<TargetedReason> | null) => typeof entry?.target === 'string' && entry.target);

export const isTargetedReasonWithMessage = (reason: TargetedReason): reason is Required<TargetedReason> => !!reason.message;
