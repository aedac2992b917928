import { askWorker } from '@wv/core/util';

/** The picture as it is sent. Rejects what is no picture. */
export async function reducePicture(picture: File): Promise<File> {
  const smaller = await askWorker<Blob>('smaller-picture.js', picture);
  return new File([smaller], picture.name, { type: smaller.type });
}
