import { HttpErrorResponse } from '@angular/common/http';
import { Service, signal } from '@angular/core';
import { type Observable, lastValueFrom } from 'rxjs';
import { SchemaValidationError } from './schema-validator.service';

/** How a request that cannot be taken back ended. After "unknown" it may have been carried out or not. */
export type CommandEnd<Answer = unknown> =
  { end: 'done'; answer: Answer } | { end: 'refused'; error: unknown } | { end: 'unknown'; error: unknown };

/** Only the gateway's own refusal, and a request that was stopped before it left, are sure to have changed nothing. */
export function isRefusal(error: unknown): boolean {
  if (error instanceof HttpErrorResponse) return error.status >= 400 && error.status < 500 && error.status !== 408;
  return !(error instanceof SchemaValidationError) && (error as { handled?: boolean }).handled === true;
}

/** @param readState Reads what a lost answer leaves open; it resolves once that has succeeded. */
export async function carryOut<Answer>(
  request: Observable<Answer>,
  readState: () => Promise<unknown>,
): Promise<CommandEnd<Answer>> {
  try {
    return { end: 'done', answer: await lastValueFrom(request) };
  } catch (error) {
    if (isRefusal(error)) return { end: 'refused', error };
    await readState();
    return { end: 'unknown', error };
  }
}

/** In ms: a second press within this time is taken for the same one, even if the answer was faster. */
export const DOUBLE_PRESS = 500;

interface Running {
  /** What is asked of the target. */
  content: string;
  ended: Promise<unknown>;
}

/** Runs commands to their end, whatever becomes of the page that gave them. A target obeys one after the other. */
@Service()
export class Commands {
  private readonly running = signal<ReadonlyMap<string, Running>>(new Map());

  /** Reactive. */
  isRunning(target: string): boolean {
    return this.running().has(target);
  }

  /** The same command again, as after a double press, answers the end of the first and starts nothing. */
  run<End>(target: string, content: string, command: () => Promise<End>): Promise<End> {
    const last = this.running().get(target);
    if (last?.content === content) return last.ended as Promise<End>;
    const pressed = performance.now();
    const ended = last ? last.ended.then(command, command) : command();
    const entry = { content, ended };
    this.running.update((running) => new Map(running).set(target, entry));
    const forget = () => setTimeout(() => this.forget(entry), DOUBLE_PRESS - (performance.now() - pressed));
    ended.then(forget, forget);
    return ended;
  }

  private forget(entry: Running): void {
    this.running.update((running) => new Map([...running].filter(([, each]) => each !== entry)));
  }
}
