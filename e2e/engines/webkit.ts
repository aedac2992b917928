import { createServer } from 'node:net';
import type { AddressInfo } from 'node:net';
import { type Engine, NotHere, start } from './engine.ts';

const findFreePort = () =>
  new Promise<number>((resolve) => {
    const server = createServer();
    server.listen(0, '127.0.0.1', () => {
      const { port } = server.address() as AddressInfo;
      server.close(() => resolve(port));
    });
  });

/** The engine of Safari, spoken to in WebDriver over HTTP. It needs a screen, and gets one that nobody sees. */
export async function startWebKit(): Promise<Engine> {
  const port = await findFreePort();
  const ask = async <Result>(method: string, path: string, body?: object): Promise<Result> => {
    const answer = await fetch(`http://127.0.0.1:${port}${path}`, { method, body: body && JSON.stringify(body) });
    const { value } = (await answer.json()) as { value: Result & { error?: string; message?: string } };
    if (!answer.ok) throw new Error(`${path}: ${value.error} ${value.message}`);
    return value;
  };

  const screenCommand = ['Xvfb', '-displayfd', '1', '-screen', '0', '1440x900x24', '-nolisten', 'tcp'];
  const screen = await start(screenCommand, (said) => /^(\d+)\n/m.exec(said)?.[1]);
  let driver: { end: () => void } | undefined;
  const close = () => {
    driver?.end();
    screen.end();
  };
  try {
    driver = await start(
      ['WebKitWebDriver', `--port=${port}`],
      () => ask<object>('GET', '/status').catch(() => undefined), // it does not listen yet
      { ...process.env, DISPLAY: `:${screen.answer}` },
    );
    const { sessionId } = await ask<{ sessionId: string }>('POST', '/session', { capabilities: { alwaysMatch: {} } });
    const session = `/session/${sessionId}`;
    await ask('POST', `${session}/window/rect`, { x: 0, y: 0, width: 1440, height: 900 });
    return {
      open: (url) => ask('POST', `${session}/url`, { url }),
      run: (body) => ask('POST', `${session}/execute/sync`, { script: body, args: [] }),
      perform: (actions) => ask('POST', `${session}/actions`, { actions }),
      close,
    };
  } catch (error) {
    close();
    throw error instanceof NotHere ? error : new NotHere(`WebKit cannot be driven: ${error}`);
  }
}
