import { getNativePlugin, getPlatform } from '@wv/core/util';
import { type Observable, catchError, defer, filter, of } from 'rxjs';
import { type MediaFailure, type MediaItem, base64ToFile, dataUrlToFile } from './media-item';
import type { UploadMediaAbstractService } from './upload-media';

type Permissions = Record<string, string>;
interface AsksFirst {
  checkPermissions(): Promise<Permissions>;
  requestPermissions(options: { permissions: string[] }): Promise<Permissions>;
}
interface NativeCamera extends AsksFirst {
  getPhoto(options: { quality: number; resultType: 'dataUrl'; source: 'CAMERA' | 'PHOTOS' }): Promise<{ dataUrl: string }>;
  pickImages(options: { quality: number; limit: number }): Promise<{ photos: { path: string; format?: string }[] }>;
}
interface NativeFiles {
  readFile(options: { path: string }): Promise<{ data: string }>;
}
interface NativeFilePicker extends AsksFirst {
  pickVideos(options: { limit: number; readData: boolean }): Promise<{
    files: { data: string; name: string; mimeType: string }[];
  }>;
}

const MOST_PICTURES = 10;
const QUALITY = 75;
const REFUSED = 'Permissions denied';

function nativePlugin<Plugin>(name: string): Plugin {
  const plugin = getNativePlugin<Plugin>(name);
  if (!plugin) throw new Error(`The phone shell lacks the plugin ${name}`);
  return plugin;
}

/** Asks the client only if they have refused before. */
async function askFor(plugin: AsksFirst, permission: string): Promise<void> {
  const known = await plugin.checkPermissions();
  if (known[permission] !== 'denied') return;
  const answer = await plugin.requestPermissions({ permissions: [permission] }).catch((): Permissions => ({}));
  if ((answer[permission] ?? 'denied') === 'denied') throw new Error(REFUSED);
}

const describe = (error: unknown): MediaFailure => {
  const text = error instanceof Error ? error.message : String(error);
  return { canceled: text !== REFUSED, error: text };
};

/** Opens the phone's own camera, gallery and file picker. */
export class UploadMediaMobileService implements UploadMediaAbstractService {
  uploadCameraPhoto(): Observable<MediaItem | MediaFailure> {
    return defer(async () => {
      const camera = nativePlugin<NativeCamera>('Camera');
      await askFor(camera, 'camera');
      return this.takeOne(camera, 'CAMERA');
    }).pipe(catchError((error) => of({ ...describe(error), canceled: true })));
  }

  uploadGalleryPhoto(chosen = 0, isSingle = false): Observable<MediaItem[] | MediaFailure> {
    const limit = isSingle ? 1 : MOST_PICTURES - chosen;
    return defer(async () => {
      const camera = nativePlugin<NativeCamera>('Camera');
      await askFor(camera, 'photos');
      return limit > 1 ? this.takeSeveral(camera, limit) : [await this.takeOne(camera, 'PHOTOS')];
    }).pipe(
      filter((pictures) => pictures.length > 0),
      catchError((error) => of(describe(error))),
    );
  }

  uploadGalleryVideo(): Observable<MediaItem | MediaFailure> {
    return defer(async () => {
      const picker = nativePlugin<NativeFilePicker>('FilePicker');
      if (getPlatform() === 'android') await askFor(picker, 'accessMediaLocation');
      const { files } = await picker.pickVideos({ limit: 1, readData: true });
      const [{ data, name, mimeType }] = files;
      return base64ToFile(data, name, mimeType);
    }).pipe(catchError((error) => of(describe(error))));
  }

  private async takeOne(camera: NativeCamera, source: 'CAMERA' | 'PHOTOS'): Promise<MediaItem> {
    const { dataUrl } = await camera.getPhoto({ quality: QUALITY, resultType: 'dataUrl', source });
    return dataUrlToFile(dataUrl);
  }

  private async takeSeveral(camera: NativeCamera, limit: number): Promise<MediaItem[]> {
    const { photos } = await camera.pickImages({ quality: QUALITY, limit });
    const files = nativePlugin<NativeFiles>('Filesystem');
    return Promise.all(
      photos.map(async ({ path, format = 'jpeg' }) => {
        const { data } = await files.readFile({ path });
        return dataUrlToFile(`data:image/${format};base64,${data}`);
      }),
    );
  }
}
