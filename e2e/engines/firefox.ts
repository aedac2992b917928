import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { WebSocket } from 'ws';
import { type Engine, NotHere, start } from './engine.ts';

interface Reply {
  result?: unknown;
  message?: string;
}
interface Evaluated {
  result?: { value: string };
  exceptionDetails?: { text: string };
}

/** Firefox, spoken to in WebDriver BiDi, which it knows by itself. */
export async function startFirefox(): Promise<Engine> {
  const profile = mkdtempSync(join(tmpdir(), 'members-area-firefox-'));
  const command = ['firefox-esr', '--headless', '--no-remote', '--width=1440', '--height=900', '--remote-debugging-port=0'];
  const firefox = await start([...command, '--profile', profile], (said) => /BiDi listening on (ws:\S+)/.exec(said)?.[1]);
  const close = () => {
    firefox.end();
    rmSync(profile, { recursive: true, force: true, maxRetries: 10, retryDelay: 200 });
  };

  const socket = new WebSocket(`${firefox.answer}/session`);
  const asked = new Map<number, (reply: Reply) => void>();
  socket.on('message', (text) => {
    const { id, ...reply } = JSON.parse(String(text));
    asked.get(id)?.(reply);
  });
  const ask = async <Result>(method: string, params: object): Promise<Result> => {
    const id = asked.size + 1;
    const reply = new Promise<Reply>((resolve) => asked.set(id, resolve));
    socket.send(JSON.stringify({ id, method, params }));
    const { result, message } = await reply;
    if (message) throw new Error(`${method}: ${message}`);
    return result as Result;
  };

  try {
    await new Promise((resolve, reject) => socket.on('open', resolve).on('error', reject));
    await ask('session.new', { capabilities: {} });
    const { contexts } = await ask<{ contexts: { context: string }[] }>('browsingContext.getTree', {});
    const [{ context }] = contexts;
    return {
      open: (url) => ask('browsingContext.navigate', { context, url, wait: 'complete' }),
      run: async (body) => {
        const expression = `JSON.stringify((() => { ${body} })() ?? null)`;
        const request = { expression, target: { context }, awaitPromise: false };
        const { result, exceptionDetails } = await ask<Evaluated>('script.evaluate', request);
        if (exceptionDetails) throw new Error(exceptionDetails.text);
        return JSON.parse(result?.value ?? 'null');
      },
      perform: (actions) => ask('input.performActions', { context, actions }),
      close,
    };
  } catch (error) {
    close();
    throw new NotHere(`Firefox cannot be driven: ${error}`);
  }
}
