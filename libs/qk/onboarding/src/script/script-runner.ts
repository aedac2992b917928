import type { ScriptAnswer, ScriptCall, ScriptRequest } from './script-worker';

/** A `Worker`, as far as it is needed here. */
export interface ScriptWorker {
  postMessage(request: ScriptRequest): void;
  terminate(): void;
  onmessage: ((event: MessageEvent<ScriptAnswer>) => void) | null;
  onerror?: ((event: ErrorEvent) => void) | null;
}

class Call {
  resolve!: (value: unknown) => void;
  reject!: (error: Error) => void;
  readonly answer = new Promise<unknown>((resolve, reject) => Object.assign(this, { resolve, reject }));

  constructor(readonly request: ScriptCall) {}
}

/** How often the page looks for an answer, in ms, and after how many looks it ends the worker. */
const LOOK = 100;
const PATIENCE = 20;

const nameOf = ({ script, method }: ScriptCall) => `${method}\n${script}`;
const neverEnds = ({ method }: ScriptCall) => new Error(`Form script, ${method}: never ends`);

/**
 * Has scripts run in a worker, one call after another. The machine there ends a script that takes too long, but cannot do so
 * within one of its built-in functions: then the page ends the worker and goes on in a new one. A method that doesn't answer
 * there either is never tried again; the first time, the device may have been too busy.
 */
export class ScriptRunner {
  private worker?: ScriptWorker;
  private calls: Call[] = [];
  private readonly suspects = new Set<string>();
  private readonly endless = new Set<string>();
  private looks = 0;
  private clock?: ReturnType<typeof setInterval>;

  constructor(
    private readonly machine: WebAssembly.Module,
    private readonly open: () => ScriptWorker,
  ) {}

  /** Resolves when the worker can run scripts. */
  start(): Promise<void> {
    const worker = this.open();
    return new Promise((resolve, reject) => {
      const fail = (reason: string) => reject(new Error(`No worker for form scripts: ${reason}`));
      worker.onerror = ({ message }) => fail(message);
      worker.onmessage = ({ data }) => {
        if (!('isReady' in data)) return fail(JSON.stringify(data));
        worker.onmessage = (event) => this.take(event.data);
        this.worker = worker;
        resolve();
      };
      worker.postMessage({ machine: this.machine });
    });
  }

  call(script: string, method: string, args: readonly string[]): Promise<unknown> {
    const call = new Call({ script, method, args });
    if (this.endless.has(nameOf(call.request))) return Promise.reject(neverEnds(call.request));
    this.calls.push(call);
    this.worker?.postMessage(call.request);
    this.clock ??= setInterval(() => this.look(), LOOK);
    return call.answer;
  }

  /** Nothing while no call is under way. Otherwise resolves when all are answered, with those that the answers have led to. */
  rest(): Promise<void> | undefined {
    if (!this.calls.length) return undefined;
    return Promise.allSettled(this.calls.map(({ answer }) => answer)).then(() => this.rest());
  }

  private take(answer: ScriptAnswer): void {
    this.looks = 0;
    const call = this.calls.shift();
    if ('error' in answer) call?.reject(new Error(answer.error));
    else if ('value' in answer) call?.resolve(answer.value);
  }

  /** Counts looks and not time: while the page itself was busy or asleep, an answer may have been waiting for it. */
  private look(): void {
    const [first] = this.calls;
    if (!first) {
      clearInterval(this.clock);
      this.clock = undefined;
      this.looks = 0;
    } else if (this.worker && ++this.looks === PATIENCE) {
      this.worker.terminate();
      this.worker = undefined;
      void this.goOnAfter(nameOf(first.request));
    }
  }

  private async goOnAfter(stuck: string): Promise<void> {
    if (this.suspects.has(stuck)) this.giveUp(stuck);
    this.suspects.add(stuck);
    try {
      await this.start();
      this.looks = 0;
      for (const { request } of this.calls) this.worker?.postMessage(request);
    } catch (error) {
      for (const { reject } of this.calls.splice(0)) reject(error as Error);
    }
  }

  private giveUp(endless: string): void {
    this.endless.add(endless);
    const isEndless = ({ request }: Call) => nameOf(request) === endless;
    const ended = this.calls.filter(isEndless);
    this.calls = this.calls.filter((call) => !isEndless(call));
    for (const { reject, request } of ended) reject(neverEnds(request));
  }
}
