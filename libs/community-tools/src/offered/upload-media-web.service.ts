import { type Observable, map, of } from 'rxjs';
import { chooseFile, choosePicture } from '../media/choose-picture';
import { type MediaFailure, type MediaItem, toMediaItem } from '../media/media-item';
import type { UploadMediaAbstractService } from './upload-media';

export class UploadMediaWebService implements UploadMediaAbstractService {
  uploadCameraPhoto(): Observable<Record<string, never>> {
    return of({});
  }

  uploadGalleryPhoto(): Observable<MediaItem[] | MediaFailure> {
    return choosePicture().pipe(map((answer) => ('file' in answer ? [answer] : answer)));
  }

  uploadGalleryVideo(): Observable<MediaItem | MediaFailure> {
    return chooseFile('video-upload-input', 'video/*').pipe(
      map((file) => (file ? toMediaItem(file) : { canceled: true, error: 'No video selected' })),
    );
  }
}
