import { Observable, map, of } from 'rxjs';
import { type MediaFailure, type MediaItem, PICTURE_NAME, toMediaItem } from './media-item';
import type { UploadMediaAbstractService } from './upload-media';

/** Opens the browser's own chooser for one file. Closing it without a choice completes without a value. */
function chooseFile(id: string, accept: string): Observable<File | undefined> {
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

export class UploadMediaWebService implements UploadMediaAbstractService {
  uploadCameraPhoto(): Observable<Record<string, never>> {
    return of({});
  }

  uploadGalleryPhoto(): Observable<MediaItem[] | MediaFailure> {
    return chooseFile('image-upload-input', 'image/*').pipe(
      map((file) =>
        file
          ? [toMediaItem(new File([file], PICTURE_NAME, { type: file.type }))]
          : { canceled: true, error: 'No files selected' },
      ),
    );
  }

  uploadGalleryVideo(): Observable<MediaItem | MediaFailure> {
    return chooseFile('video-upload-input', 'video/*').pipe(
      map((file) => (file ? toMediaItem(file) : { canceled: true, error: 'No video selected' })),
    );
  }
}
