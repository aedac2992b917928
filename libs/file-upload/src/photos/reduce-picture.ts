import { askWorker } from '@wv/core/util';

/**
 * The picture as it is sent. Rejects what is no picture.
 * @param longestSide In px; usually as much as the largest place that shows a member's picture can use.
 */
export async function reducePicture(picture: File, longestSide = 1024): Promise<File> {
  const smaller = await askWorker<Blob>('smaller-picture.js', { picture, longestSide });
  return new File([smaller], picture.name, { type: smaller.type });
}
