import { Service, signal } from '@angular/core';
import { injectAuthService, injectWatchClient } from '@wv/tokens/auth';
import { type Observable, lastValueFrom } from 'rxjs';
import { type Failure, failureOf } from './failure';

/**
 * How a request that cannot be taken back ended. After "unknown" it may have been carried out or not. After "left", another
 * client may sit here, and what became of it is none of their business. It was sent by then if it `mayBeDone`.
 */
export type CommandEnd<Answer = unknown> =
  | { end: 'done'; answer: Answer }
  | { end: 'refused'; error: unknown }
  | { end: 'unknown'; error: unknown }
  | { end: 'left'; mayBeDone?: boolean };

/** For a command, all of these are refusals: nothing has changed, and only the client gives it again. */
const ENDS = { refused: 'refused', later: 'refused', unsent: 'refused', lost: 'unknown' } as const satisfies Record<
  Failure,
  string
>;

/**
 * Returns a function that carries out a request for the client who is here when it is called. A command that waits in line
 * passes on who was here when the client gave it.
 * @param readState Reads what a lost answer leaves open; it resolves once that has succeeded.
 * @param isStillHere See `injectWatchClient`.
 */
export function injectCarryOut() {
  const watchClient = injectWatchClient();
  return async <Answer>(
    request: Observable<Answer>,
    readState: () => Promise<unknown>,
    isStillHere = watchClient(),
  ): Promise<CommandEnd<Answer>> => {
    if (!isStillHere()) return { end: 'left' };
    let ended: CommandEnd<Answer>;
    try {
      ended = { end: 'done', answer: await lastValueFrom(request) };
    } catch (error) {
      ended = { end: ENDS[failureOf(error)], error };
    }
    if (ended.end === 'unknown' && isStillHere()) await readState();
    return isStillHere() ? ended : { end: 'left', mayBeDone: ended.end !== 'refused' };
  };
}

/** In ms: a second press within this time is taken for the same one, even if the answer was faster. */
const DOUBLE_PRESS = 500;

interface Running {
  /** What is asked of the target. */
  content: string;
  ended: Promise<unknown>;
}

/** Runs commands to their end, whatever becomes of the page that gave them. A client's target obeys one after the other. */
@Service()
export class Commands {
  private readonly clientId = injectAuthService().clientId;
  private readonly running = signal<ReadonlyMap<string, Running>>(new Map());

  /** Reactive. */
  isRunning(target: string): boolean {
    return this.running().has(this.keyOf(target));
  }

  /** Reactive. @param targets What their names begin with, as "position" for "position 1" and "position 2". */
  isAnyRunning(targets: string): boolean {
    return [...this.running().keys()].some((key) => `${key} `.startsWith(`${this.keyOf(targets)} `));
  }

  /** The same command again, as after a double press, returns the end of the first and starts nothing. */
  run<End>(target: string, content: string, command: () => Promise<End>): Promise<End> {
    const key = this.keyOf(target);
    const last = this.running().get(key);
    if (last?.content === content) return last.ended as Promise<End>;
    const pressed = performance.now();
    const ended = last ? last.ended.then(command, command) : command();
    const entry = { content, ended };
    this.running.update((running) => new Map(running).set(key, entry));
    const forget = () => setTimeout(() => this.forget(entry), DOUBLE_PRESS - (performance.now() - pressed));
    ended.then(forget, forget);
    return ended;
  }

  /** The next client's command is never taken for one that the last client gave. */
  private keyOf(target: string): string {
    return `${this.clientId()} ${target}`;
  }

  private forget(entry: Running): void {
    this.running.update((running) => new Map([...running].filter(([, each]) => each !== entry)));
  }
}
