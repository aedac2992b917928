import { QuickJSFFI } from '@jitl/quickjs-wasmfile-release-sync/ffi';
import loadModule from '@jitl/quickjs-wasmfile-release-sync/emscripten-module';
import {
  type QuickJSContext,
  type QuickJSHandle,
  type QuickJSSyncVariant,
  type QuickJSWASMModule,
  newQuickJSWASMModuleFromVariant,
  newVariant,
} from 'quickjs-emscripten-core';

const limits = {
  /** In pages of 64 KB, for all scripts together. */
  memory: { initial: 256, maximum: 1024 },
  /** In bytes; with more, the thread's own stack ends first. */
  stack: 128 * 1024,
  /** In ms, together less than the page's patience with its worker. */
  start: 1000,
  call: 250,
  /** Looked at after some thousand steps, which no sound pattern takes. */
  pattern: 4,
  /** How often the clock is looked at before it ends a script: one that a busy machine keeps waiting has done little by then. */
  looks: 200,
};
/** Forms whose scripts are kept at hand. */
const KEPT_SCRIPTS = 4;

const PATTERNS = `
  const known = new Map();
  function matches(pattern, text) {
    if (!known.has(pattern)) known.set(pattern, new RegExp(pattern));
    return known.get(pattern).test(text);
  }
`;

const variant: QuickJSSyncVariant = {
  type: 'sync',
  importFFI: () => Promise.resolve(QuickJSFFI),
  importModuleLoader: () => Promise.resolve(loadModule),
};

/** The machine that scripts run in: it knows nothing of the page, its storage or the network. */
export async function startSandbox(wasmModule: WebAssembly.Module): Promise<Sandbox> {
  const wasmMemory = new WebAssembly.Memory(limits.memory);
  return new Sandbox(await newQuickJSWASMModuleFromVariant(newVariant(variant, { wasmModule, wasmMemory })));
}

export class Sandbox {
  private readonly scripts = new Map<string, LoadedScript>();
  private readonly patterns: LoadedScript;

  constructor(private readonly machine: QuickJSWASMModule) {
    this.patterns = new LoadedScript(machine, PATTERNS, false);
  }

  call(script: string, method: string, args: readonly string[]): unknown {
    return this.load(script).call(method, args);
  }

  matches(pattern: string, text: string): boolean {
    const args = [pattern, text].map((arg) => JSON.stringify(arg));
    return this.patterns.call('matches', args, { limit: limits.pattern, looks: 0, culprit: `/${pattern}/` }) === true;
  }

  private load(text: string): LoadedScript {
    const known = this.scripts.get(text);
    if (known) return known;
    const [oldest] = this.scripts;
    if (this.scripts.size >= KEPT_SCRIPTS && oldest) {
      oldest[1].unload();
      this.scripts.delete(oldest[0]);
    }
    const script = new LoadedScript(this.machine, text);
    this.scripts.set(text, script);
    return script;
  }
}

/** One form's script. What once ran out of time or memory is not tried again, or every key would wait for it. */
class LoadedScript {
  private readonly methods = new Map<string, QuickJSHandle>();
  private readonly failures = new Map<string, Error>();
  private context?: QuickJSContext;
  private deadline = 0;
  /** Still to come before the deadline counts. */
  private looks = 0;

  constructor(
    private readonly machine: QuickJSWASMModule,
    private readonly text: string,
    private readonly hasState = true,
  ) {}

  /** `culprit` is what is to blame, and not tried again, when the call is exhausted. */
  call(method: string, args: readonly string[], { limit = limits.call, looks = limits.looks, culprit = method } = {}): unknown {
    const failure = this.failures.get('') ?? this.failures.get(culprit);
    if (failure) throw failure;
    const context = (this.context ??= this.start());
    [this.deadline, this.looks] = [Date.now() + limit, looks];
    const texts = args.map((arg) => context.newString(arg));
    const answer = context.callFunction(this.find(context, method), context.undefined, ...texts);
    texts.forEach((text) => text.dispose());
    if (answer.error) throw this.fail(context, culprit, answer.error);
    const text = context.typeof(answer.value) === 'string' ? context.getString(answer.value) : undefined;
    answer.value.dispose();
    return text === undefined ? undefined : JSON.parse(text);
  }

  unload(): void {
    this.methods.forEach((handle) => handle.dispose());
    this.methods.clear();
    this.context?.dispose();
    this.context = undefined;
  }

  private start(): QuickJSContext {
    const runtime = this.machine.newRuntime({
      maxStackSizeBytes: limits.stack,
      interruptHandler: () => --this.looks < 0 && Date.now() > this.deadline,
    });
    const context = runtime.newContext({ ownedLifetimes: [runtime] });
    [this.deadline, this.looks] = [Date.now() + limits.start, limits.looks];
    const loaded = context.evalCode(this.text, 'form-script.js', { type: 'global' });
    if (loaded.error) {
      this.context = context;
      throw this.fail(context, '', loaded.error);
    }
    loaded.value.dispose();
    return context;
  }

  /** The method with a coat that speaks JSON. */
  private find(context: QuickJSContext, method: string): QuickJSHandle {
    const known = this.methods.get(method);
    if (known) return known;
    if (!/^[\w$]+(\.[\w$]+)*$/.test(method)) throw new Error(`"${method}" is no method's name`);
    const coat = context.evalCode(`(...texts) => JSON.stringify(${method}(...texts.map((text) => JSON.parse(text))))`);
    const handle = context.unwrapResult(coat);
    this.methods.set(method, handle);
    return handle;
  }

  private fail(context: QuickJSContext, culprit: string, error: QuickJSHandle): Error {
    // Without memory there may not even be an error to read.
    const thrown = (context.dump(error) ?? { name: 'InternalError' }) as { name?: string; message?: string };
    const { name = 'Error', message = '' } = thrown;
    error.dispose();
    const failure = new Error(`Form script${culprit && `, ${culprit}`}: ${name} ${message}`);
    const isExhausted = name === 'InternalError';
    if (isExhausted || !culprit) this.failures.set(culprit, failure);
    // Whatever was cut short may have left half of its work behind.
    if ((isExhausted && this.hasState) || !culprit) this.unload();
    return failure;
  }
}
