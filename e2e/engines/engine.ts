import { spawn } from 'node:child_process';
import { setTimeout as wait } from 'node:timers/promises';

/** What a journey needs of a browser, whoever made it. Input goes the way of a real mouse and keyboard. */
export interface Engine {
  open(address: string): Promise<unknown>;
  /** Runs the body of a function in the page and answers with what it returns. */
  run(body: string): Promise<unknown>;
  /** Mouse and keyboard, as WebDriver describes them. */
  perform(actions: object[]): Promise<unknown>;
  close(): void;
}

/** Why an engine cannot be tried on this machine. It says nothing about our code. */
export class NotHere extends Error {}

/** How long a program may take until it can be used, in ms. */
const PATIENCE = 60_000;

/** Starts a program and asks it, or what it has said, until there is an answer. `end` takes along whatever it has started. */
export async function start<Answer>(
  [command, ...args]: string[],
  ask: (said: string) => Answer | undefined | Promise<Answer | undefined>,
  env = process.env,
): Promise<{ answer: Answer; end: () => void }> {
  let said = '';
  let isOver = '';
  const child = spawn(command, args, { env, detached: true, stdio: ['ignore', 'pipe', 'pipe'] });
  child.stdout.on('data', (text) => (said += text));
  child.stderr.on('data', (text) => (said += text));
  child.on('error', () => (isOver = 'is not installed'));
  child.on('exit', () => (isOver ||= 'has ended'));
  const end = () => {
    process.off('exit', end);
    try {
      if (child.pid) process.kill(-child.pid, 'SIGKILL');
    } catch {} // it has ended by itself
  };
  process.on('exit', end);

  for (const latest = Date.now() + PATIENCE; Date.now() < latest && !isOver; await wait(100)) {
    const answer = await ask(said);
    if (answer) return { answer, end };
  }
  end();
  throw new NotHere(`${command} ${isOver || 'does not start'}. ${said.trim().slice(-500)}`.trim());
}
