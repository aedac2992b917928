const RETRIES = 5;
const PAUSE_MS = 3000;

/** How many more times each file may be requested, by everything that needs it. */
const left = new Map<string, number>();

const pause = () => new Promise((resolve) => setTimeout(resolve, PAUSE_MS));

/**
 * Loads a script file of an application, patiently. It is asked for again at its own address: under another one it would
 * be a second instance of the module, and of its stores.
 */
export async function loadChunk(
  address: string,
  load = (url: string): Promise<object> => import(/* @vite-ignore */ url),
): Promise<object> {
  for (;;) {
    try {
      return await load(address);
    } catch (cause) {
      const retries = left.get(address) ?? RETRIES;
      if (!retries) throw new ChunkLoadError(address, cause);
      left.set(address, retries - 1);
      await pause();
      // Replaces what a cache may hold of the failure.
      await fetch(address, { cache: 'reload' }).catch(() => undefined);
    }
  }
}

/** A file couldn't be loaded, however often we tried. */
export class ChunkLoadError extends Error {
  override readonly name = 'ChunkLoadError';

  constructor(
    readonly request: string,
    cause: unknown,
  ) {
    const id = request.slice(request.lastIndexOf('/') + 1).replace(/\.js$/, '');
    super(`Loading chunk ${id} failed after ${RETRIES} retries.\n(${request})`, { cause });
  }
}
