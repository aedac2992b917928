import { askWorker } from '@wv/core/util';
import { type SentInstrument, isSplit, readSplit, splitCatalogue } from '@wv/domains/shared/client-trading/worker';

/** Splits the catalogue in a worker. On the page's own thread, that would freeze a phone for half a second. */
export async function splitElsewhere(answer: ArrayBuffer): Promise<SentInstrument[]> {
  if (isSplit(answer)) return readSplit(answer);
  try {
    return readSplit(await askWorker('catalogue.js', answer));
  } catch {
    return readSplit(splitCatalogue(answer)); // the script couldn't be loaded, or the answer is broken: this throws why
  }
}
