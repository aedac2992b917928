import { EMPTY, type MonoTypeOperatorFunction, catchError } from 'rxjs';

/** Ends a stream where it fails, for those who go on without it: whatever asks the gateway has logged the failure already. */
export const ignoreFailure = <Value>(): MonoTypeOperatorFunction<Value> => catchError(() => EMPTY);
