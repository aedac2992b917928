import { askWorker } from '@wv/core/util';
import { type SentInstrument, splitCatalogue } from '@wv/domains/shared/client-trading/worker';

/** Takes the catalogue apart beside the page, which would stand still meanwhile: on a phone for half a second. */
export async function splitElsewhere(answer: ArrayBuffer): Promise<SentInstrument[]> {
  try {
    return await askWorker('catalogue.js', answer);
  } catch {
    return splitCatalogue(answer); // the script cannot be had, or the answer cannot be read: then this says why
  }
}
