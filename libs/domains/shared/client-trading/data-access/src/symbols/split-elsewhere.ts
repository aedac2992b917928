import { askWorker } from '@wv/core/util';
import { type SentInstrument, isSplit, readSplit, splitCatalogue } from '@wv/domains/shared/client-trading/worker';

/** Takes the catalogue apart beside the page, which would stand still meanwhile: on a phone for half a second. */
export async function splitElsewhere(answer: ArrayBuffer): Promise<SentInstrument[]> {
  if (isSplit(answer)) return readSplit(answer);
  try {
    return readSplit(await askWorker('catalogue.js', answer));
  } catch {
    return readSplit(splitCatalogue(answer)); // the script cannot be had, or the answer cannot be read: then this says why
  }
}
