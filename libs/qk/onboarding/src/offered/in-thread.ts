import type { ScriptWorker } from '../script/script-runner';
import { serveScripts } from '../script/script-worker';

/** Plays the worker in the page's own thread: for tests, which have no file to start one from. */
export function openInThread(): ScriptWorker {
  const { port1, port2 } = new MessageChannel();
  serveScripts(port2);
  return Object.assign(port1, { terminate: () => port1.close() });
}
