import { getNativePlugin } from '@wv/core/util';
import { Observable, catchError, defer, map, of } from 'rxjs';
import { type MediaFailure, type MediaItem, PICTURE_NAME, dataUrlToFile, toMediaItem } from './media-item';

type Permissions = Record<string, string>;
interface AsksFirst {
  checkPermissions(): Promise<Permissions>;
  requestPermissions(options: { permissions: string[] }): Promise<Permissions>;
}
export interface NativeCamera extends AsksFirst {
  getPhoto(options: { quality: number; resultType: 'dataUrl'; source: 'CAMERA' | 'PHOTOS' }): Promise<{ dataUrl: string }>;
}

export const QUALITY = 75;
const REFUSED = 'Permissions denied';

/** Asks the client only if they have refused before. */
export async function askFor(plugin: AsksFirst, permission: string): Promise<void> {
  const known = await plugin.checkPermissions();
  if (known[permission] !== 'denied') return;
  const answer = await plugin.requestPermissions({ permissions: [permission] }).catch((): Permissions => ({}));
  if ((answer[permission] ?? 'denied') === 'denied') throw new Error(REFUSED);
}

export const describeFailure = (error: unknown): MediaFailure => {
  const text = error instanceof Error ? error.message : String(error);
  return { canceled: text !== REFUSED, error: text };
};

export async function takePhoto(camera: NativeCamera, source: 'CAMERA' | 'PHOTOS'): Promise<MediaItem> {
  await askFor(camera, source.toLowerCase());
  return dataUrlToFile((await camera.getPhoto({ quality: QUALITY, resultType: 'dataUrl', source })).dataUrl);
}

/** Opens the browser's own chooser for one file. Closing it without a choice completes without a value. */
export function chooseFile(id: string, accept: string): Observable<File | undefined> {
  return new Observable((subscriber) => {
    document.getElementById(id)?.remove();
    const chooser = Object.assign(document.createElement('input'), { type: 'file', id, accept, hidden: true });
    chooser.onchange = () => {
      subscriber.next(chooser.files?.[0]);
      subscriber.complete();
    };
    chooser.oncancel = () => subscriber.complete();
    document.body.append(chooser);
    chooser.click();
    return () => chooser.remove();
  });
}

/** One of the client's pictures, once it is subscribed to. A phone without the camera's plugin still has the browser's chooser. */
export const choosePicture = (): Observable<MediaItem | MediaFailure> =>
  defer(() => {
    const camera = getNativePlugin<NativeCamera>('Camera');
    if (camera) return takePhoto(camera, 'PHOTOS');
    return chooseFile('image-upload-input', 'image/*').pipe(
      map((file) =>
        file ? toMediaItem(new File([file], PICTURE_NAME, { type: file.type })) : { canceled: true, error: 'No files selected' },
      ),
    );
  }).pipe(catchError((error) => of(describeFailure(error))));
