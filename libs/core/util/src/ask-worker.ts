import { getAssetsPath } from './assets-path';

/** Lets a script do its work in a worker, so that the page doesn't freeze. Rejects if the script fails or can't be loaded. */
export async function askWorker<Answer>(script: string, question: unknown): Promise<Answer> {
  const worker = new Worker(getAssetsPath(script, 'host'));
  try {
    return await new Promise<Answer>((resolve, reject) => {
      worker.onmessage = ({ data }: MessageEvent<Answer>) => resolve(data);
      worker.onerror = ({ message }) => reject(new Error(message || `${script} can't be loaded`));
      worker.postMessage(question);
    });
  } finally {
    worker.terminate();
  }
}
