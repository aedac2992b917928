import { getAssetsPath } from '@wv/core/util';
import { type SentInstrument, splitCatalogue } from '@wv/domains/shared/client-trading/worker';

/** Takes the catalogue apart beside the page, which would stand still meanwhile: on a phone for half a second. */
export async function splitElsewhere(answer: ArrayBuffer): Promise<SentInstrument[]> {
  if (typeof Worker === 'undefined') return splitCatalogue(answer);
  const worker = new Worker(getAssetsPath('catalogue.js', 'host'));
  try {
    return await new Promise((resolve, reject) => {
      worker.onmessage = ({ data }: MessageEvent<SentInstrument[]>) => resolve(data);
      worker.onerror = reject;
      worker.postMessage(answer);
    });
  } catch {
    return splitCatalogue(answer); // the script cannot be had, or the answer cannot be read: then this says why
  } finally {
    worker.terminate();
  }
}
