import { getNativePlugin, getPlatform } from '@wv/core/util';
import { type Observable, catchError, defer, filter, map, of } from 'rxjs';
import { type NativeCamera, QUALITY, askFor, choosePicture, describeFailure, takePhoto } from '../media/choose-picture';
import { type MediaFailure, type MediaItem, base64ToFile, dataUrlToFile } from '../media/media-item';
import type { UploadMediaAbstractService } from './upload-media';

interface NativeGallery extends NativeCamera {
  pickImages(options: { quality: number; limit: number }): Promise<{ photos: { path: string; format?: string }[] }>;
}
interface NativeFiles {
  readFile(options: { path: string }): Promise<{ data: string }>;
}
interface NativeFilePicker extends Pick<NativeCamera, 'checkPermissions' | 'requestPermissions'> {
  pickVideos(options: { limit: number; readData: boolean }): Promise<{
    files: { data: string; name: string; mimeType: string }[];
  }>;
}

const MOST_PICTURES = 10;

function nativePlugin<Plugin>(name: string): Plugin {
  const plugin = getNativePlugin<Plugin>(name);
  if (!plugin) throw new Error(`The phone shell lacks the plugin ${name}`);
  return plugin;
}

/** Opens the phone's own camera, gallery and file picker. */
export class UploadMediaMobileService implements UploadMediaAbstractService {
  uploadCameraPhoto(): Observable<MediaItem | MediaFailure> {
    return defer(() => takePhoto(nativePlugin<NativeCamera>('Camera'), 'CAMERA')).pipe(
      catchError((error) => of({ ...describeFailure(error), canceled: true })),
    );
  }

  uploadGalleryPhoto(chosen = 0, isSingle = false): Observable<MediaItem[] | MediaFailure> {
    const limit = isSingle ? 1 : MOST_PICTURES - chosen;
    if (limit <= 1) return choosePicture().pipe(map((answer) => ('file' in answer ? [answer] : answer)));
    return defer(() => this.takeSeveral(limit)).pipe(
      filter((pictures) => pictures.length > 0),
      catchError((error) => of(describeFailure(error))),
    );
  }

  uploadGalleryVideo(): Observable<MediaItem | MediaFailure> {
    return defer(async () => {
      const picker = nativePlugin<NativeFilePicker>('FilePicker');
      if (getPlatform() === 'android') await askFor(picker, 'accessMediaLocation');
      const { files } = await picker.pickVideos({ limit: 1, readData: true });
      const [{ data, name, mimeType }] = files;
      return base64ToFile(data, name, mimeType);
    }).pipe(catchError((error) => of(describeFailure(error))));
  }

  private async takeSeveral(limit: number): Promise<MediaItem[]> {
    const camera = nativePlugin<NativeGallery>('Camera');
    await askFor(camera, 'photos');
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
