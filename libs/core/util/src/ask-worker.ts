import { getAssetsPath } from './assets-path';

/** Has a script do its work beside the page, which would stand still meanwhile. Rejects if the script fails or cannot be had. */
export async function askWorker<Answer>(script: string, question: unknown): Promise<Answer> {
  const worker = new Worker(getAssetsPath(script, 'host'));
  try {
    return await new Promise<Answer>((resolve, reject) => {
      worker.onmessage = ({ data }: MessageEvent<Answer>) => resolve(data);
      worker.onerror = ({ message }) => reject(new Error(message || `${script} cannot be had`));
      worker.postMessage(question);
    });
  } finally {
    worker.terminate();
  }
}
